using Dova.Analytics;
using Dova.Audio;
using Dova.Commands;
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.EntryPoint;
using Dova.Persistence;
using Dova.UI;
using Panto;

namespace Dova.Core.Commands;

/// <summary>Goes on from a finished race to the next level; the game is saved on the way.</summary>
public sealed class LoadNextLevelCommand : IAsyncCommand
{
    const string LevelLoading = "level_loading";

    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly ILevelProvider levelProvider = null!;
    [Inject] readonly LevelLoader levelLoader = null!;
    [Inject] readonly PersistenceManager persistenceManager = null!;
    [Inject] readonly AudioManager audioManager = null!;
    [Inject] readonly LevelLoadingLocker levelLoadingLocker = null!;
    [Inject] readonly ArtSupply artSupply = null!;

    public async Task ExecuteAsync()
    {
        analytics.RaceTransition.Enter(LevelLoading);
        using var hold = levelLoadingLocker.Lock();
        artSupply.LoadAhead(levelProvider.ResolveLevelConfig());
        await uiFrame.ShowPanel<LevelLoadScreen>().ExecuteAsync();
        if (uiFrame.CurrentWindow != null)
            await uiFrame.HideAllWindows();
        persistenceManager.Save();
        audioManager.PauseAll(this);
        try
        {
            // Read after the race was counted.
            await levelLoader.LoadLevelAsync(levelProvider.ResolveLevelConfig());
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Not one level is left to ride: the player is told why, and can try again.
            audioManager.UnpauseAll(this);
            FailedStartScene.Show(e);
            return;
        }
        analytics.RaceTransition.Mark(LevelLoading, "scene_loaded");
        if (!levelLoader.IsLoading)
            await uiFrame.HidePanel<LevelLoadScreen>().ExecuteAsync();
        audioManager.UnpauseAll(this);
        hold.Complete();
        analytics.RaceTransition.Exit(LevelLoading);
        analytics.RaceTransition.Mark("next_race_screen", "loading_unlocked");
    }
}
