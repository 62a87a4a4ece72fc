/*
 * Picks the next level from the number of completed ones, after the constructor has made sure that
 * both sequences hold something.
 */
namespace Dova.Core.Levels;

/// <summary>Plays the base sequence once and then the main sequence over and over.</summary>
public sealed class DoubleSequenceLevelsProvider : ILevelProvider
{
    readonly DoubleSequenceLevelsConfig config;
    readonly LevelsDataManager levelsDataManager;

    public DoubleSequenceLevelsProvider(DoubleSequenceLevelsConfig config, LevelsDataManager levelsDataManager)
    {
        if (config.BaseSequence is not { Length: > 0 })
            throw new InvalidOperationException("[Level Provider]: BaseSequence is empty or null.");
        // An empty main sequence would make After divide by zero once the base sequence is
        // through.
        if (config.MainSequence is not { Length: > 0 })
            throw new InvalidOperationException("[Level Provider]: MainSequence is empty or null.");
        (this.config, this.levelsDataManager) = (config, levelsDataManager);
    }

    /// <summary>
    /// With 3 base and 4 main levels, 8 completed give main index (8 - 3) % 4 = 1.
    /// </summary>
    public LevelConfig ResolveLevelConfig() => config.After(levelsDataManager.CompletedCount.Value);
}
