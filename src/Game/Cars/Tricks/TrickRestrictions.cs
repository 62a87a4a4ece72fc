/*
 * Answers two restrictions about tricks: one passes while the data manager's IsAvailable holds,
 * the other compares the config's UseAutoTricks with Invert. Both processors read the value at the
 * moment of the check.
 */
using Dova.Restrictions;

namespace Dova.Core.Cars;

/// <summary>The player can do tricks.</summary>
public sealed class AreTricksAvailableRestriction : IRestriction;

public sealed class AreTricksAvailableRestrictionProcessor(TricksDataManager tricksDataManager)
    : RestrictionProcessor<AreTricksAvailableRestriction>
{
    protected override bool IsPassedInternal(AreTricksAvailableRestriction restriction) => tricksDataManager.IsAvailable.Value;
}

/// <summary>The player's rider does tricks unasked; inverted, he doesn't.</summary>
public sealed class UseAutoTricksRestriction : IRestriction
{
    public bool Invert;
}

public sealed class UseAutoTricksRestrictionProcessor(PlayerTricksConfig config) : RestrictionProcessor<UseAutoTricksRestriction>
{
    /// <summary>
    /// Unequal means passed: automatic tricks on with Invert false, or off with Invert true.
    /// </summary>
    protected override bool IsPassedInternal(UseAutoTricksRestriction restriction) => config.UseAutoTricks != restriction.Invert;
}
