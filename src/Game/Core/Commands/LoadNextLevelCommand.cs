/*
 * Saves the game, silences the audio and loads the level that the provider resolves, all under the
 * loading lock. Analytics marks are set along the way, so their order against the loading steps
 * matters to what they measure.
 */
using Dova.Analytics;
using Dova.Audio;
using Dova.Commands;
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.Persistence;

namespace Dova.Core.Commands;

/// <summary>Goes on from a finished race to the next level; the game is saved on the way.</summary>
public sealed class LoadNextLevelCommand : IAsyncCommand
{
    const string LevelLoading = "level_loading";

    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly ILevelProvider levelProvider = null!;
    [Inject] readonly LevelLoader levelLoader = null!;
    [Inject] readonly PersistenceManager persistenceManager = null!;
    [Inject] readonly AudioManager audioManager = null!;
    [Inject] readonly LevelLoadingLocker levelLoadingLocker = null!;

    public async Task ExecuteAsync()
    {
        analytics.RaceTransition.Enter(LevelLoading);
        using var hold = levelLoadingLocker.Lock();
        persistenceManager.Save();
        audioManager.PauseAll(this);
        try
        {
            await levelLoader.LoadLevelAsync(levelProvider.ResolveLevelConfig());
            analytics.RaceTransition.Mark(LevelLoading, "scene_loaded");
        }
        finally
        {
            // In a finally block, so that a failed load does not leave the audio paused.
            audioManager.UnpauseAll(this);
        }
        // After a failed load neither this nor the marks below are reached. Completing comes
        // before the last mark, which reports the loading as unlocked.
        hold.Complete();
        analytics.RaceTransition.Exit(LevelLoading);
        analytics.RaceTransition.Mark("next_race_screen", "loading_unlocked");
    }
}
