using Dova.Restrictions;

namespace Dova.Core.Levels;

/// <summary>At least so many levels are completed; inverted, fewer.</summary>
public sealed class LevelPassedRestriction : IRestriction
{
    /// <summary>With 9, the tenth race is the first that counts.</summary>
    public int LevelNumber;
    public bool Invert;
}

public sealed class LevelPassedRestrictionProcessor(LevelsDataManager levelsDataManager) : RestrictionProcessor<LevelPassedRestriction>
{
    protected override bool IsPassedInternal(LevelPassedRestriction restriction) =>
        levelsDataManager.CompletedCount.Value >= restriction.LevelNumber != restriction.Invert;
}
