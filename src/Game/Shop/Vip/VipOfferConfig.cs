/*
 * Holds the local VIP settings, some of which the remote configuration overwrites in place.
 */
using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.Restrictions;
using Dova.Store;

namespace Dova.VipOffer;

public sealed class VipOfferConfig : Asset
{
    public IRestriction[] Restrictions = [];

    /// <summary>The skip tokens that each top-up brings the player back to.</summary>
    public int AdSkipCount;
    public float NitroChargeSpeedMultiplier;
    public TimeSpanData AdSkipCountResetCooldown = new();

    /// <summary>
    /// The order matters: remote durations are matched by position to those items whose main reward
    /// is VIP time.
    /// </summary>
    [Authored] StoreItemDefinition[] offerVariantsItemsDefinitions = [];

    public IReadOnlyList<StoreItemDefinition> OfferVariantsItemsDefinitions => offerVariantsItemsDefinitions;
}
