using Dova.Commands;
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.UI;
using Panto;

namespace Dova.Core.Commands;

/// <summary>Loads a chosen level behind the load screen.</summary>
public sealed class LoadLevelCommand : IAsyncCommand
{
    [Inject] readonly LevelLoader levelLoader = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly LevelLoadingLocker levelLoadingLocker = null!;

    public LevelConfig LevelConfig { get; set; } = null!;

    public async Task ExecuteAsync()
    {
        using var hold = levelLoadingLocker.Lock();
        // The load screen of a level that is still to come stays for this one.
        if (!levelLoader.IsLoading)
            await uiFrame.HideAll();
        await uiFrame.ShowPanel<LevelLoadScreen>().ExecuteAsync();
        try
        {
            await levelLoader.LoadLevelAsync(LevelConfig);
        }
        finally
        {
            if (!levelLoader.IsLoading)
                await uiFrame.HidePanel<LevelLoadScreen>().ExecuteAsync();
        }
        hold.Complete();
    }
}
