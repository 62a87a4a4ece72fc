/*
 * Loads the level set in LevelConfig, which must be assigned before ExecuteAsync, and holds the
 * loading lock meanwhile.
 */
using Dova.Commands;
using Dova.Core.Levels;
using Dova.Engine.Injection;

namespace Dova.Core.Commands;

/// <summary>Loads a chosen level.</summary>
public sealed class LoadLevelCommand : IAsyncCommand
{
    [Inject] readonly LevelLoader levelLoader = null!;
    [Inject] readonly LevelLoadingLocker levelLoadingLocker = null!;

    public LevelConfig LevelConfig { get; set; } = null!;

    public async Task ExecuteAsync()
    {
        using var hold = levelLoadingLocker.Lock();
        await levelLoader.LoadLevelAsync(LevelConfig);
        // Reached only if loading did not throw; otherwise the hold is just disposed.
        hold.Complete();
    }
}
