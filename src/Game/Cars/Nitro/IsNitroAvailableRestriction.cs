/*
 * Ties the restriction to the availability flag in NitroDataManager, read afresh at each check, so
 * a newly loaded save counts at once.
 */
using Dova.Restrictions;

namespace Dova.Core.Cars;

/// <summary>The player has nitro.</summary>
public sealed class IsNitroAvailableRestriction : IRestriction;

public sealed class IsNitroAvailableRestrictionProcessor(NitroDataManager nitroDataManager)
    : RestrictionProcessor<IsNitroAvailableRestriction>
{
    protected override bool IsPassedInternal(IsNitroAvailableRestriction restriction) => nitroDataManager.IsAvailable.Value;
}
