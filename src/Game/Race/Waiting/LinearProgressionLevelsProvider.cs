using Dova.Restrictions;

namespace Dova.Core.Levels;

/// <summary>Goes round the levels that are open to the player now.</summary>
public sealed class LinearProgressionLevelsProvider(LevelsDataManager levelsDataManager, RestrictionsProcessor restrictions) : ILevelProvider
{
    public LevelConfig ResolveLevelConfig()
    {
        var open = Array.FindAll(levelsDataManager.LevelsConfigProvider.Configs, level => restrictions.IsPassed(level.Restrictions));
        return open[levelsDataManager.CompletedCount.Value % open.Length];
    }
}
