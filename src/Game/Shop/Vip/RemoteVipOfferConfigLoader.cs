/*
 * Lays remote values over the local VipOfferConfig, field by field, so that a partial section
 * changes just what it names. It writes into the config object that VipOfferDataManager holds, and
 * into the reward contents of the store's items, so their readers get the new values the next time
 * they look.
 */
using Brimlo;
using Dova.Common.TimeSpanExtensions;
using Dova.Remote;
using Dova.Restrictions;

namespace Dova.VipOffer;

/// <summary>The section "VipOffer" of the remote configuration.</summary>
public sealed class RemoteVipOfferConfigData
{
    public IRestriction[]? Restrictions;
    public int? AdSkipCount;
    public float? NitroChargeSpeedMultiplier;
    public TimeSpanData?[]? OfferVariantsDuration;
}

public sealed class RemoteVipOfferConfigLoader(VipOfferDataManager dataManager) : RemoteConfigLoader<RemoteVipOfferConfigData>
{
    readonly VipOfferConfig config = dataManager.Config;

    public override string? DataSource => Zalbo.gameConfig.VipOffer;

    /// <summary>These belong to the store's own items, so a new duration is what a purchase grants.</summary>
    IEnumerable<VipOfferContent> Variants => config.OfferVariantsItemsDefinitions.Select(item => item.MainReward).OfType<VipOfferContent>();

    /// <summary>
    /// The durations are listed in the order of Variants, the same order in which LoadRemoteData
    /// pairs them.
    /// </summary>
    protected override RemoteVipOfferConfigData GetDefaultConfig() => new()
    {
        Restrictions = config.Restrictions,
        AdSkipCount = config.AdSkipCount,
        NitroChargeSpeedMultiplier = config.NitroChargeSpeedMultiplier,
        OfferVariantsDuration = [.. Variants.Select(variant => variant.Duration)],
    };

    protected override void LoadRemoteData(RemoteVipOfferConfigData remote)
    {
        if (remote.Restrictions != null)
            config.Restrictions = remote.Restrictions;
        else
            Warn("Restrictions are missing, keeping the local list");

        if (remote.AdSkipCount is { } count)
            config.AdSkipCount = count;
        else
            Warn($"AdSkipCount is missing, keeping {config.AdSkipCount}");

        // Null, zero, negatives, NaN and infinity all fail this pattern and keep the local
        // multiplier.
        if (remote.NitroChargeSpeedMultiplier is { } multiplier and > 0 and <= float.MaxValue)
            config.NitroChargeSpeedMultiplier = multiplier;
        else
            Warn($"NitroChargeSpeedMultiplier is missing or not positive ({remote.NitroChargeSpeedMultiplier}),"
                + $" keeping {config.NitroChargeSpeedMultiplier}");

        // Paired by position, up to the shorter list: with three variants and the remote list [7
        // days, null], the first becomes 7 days, the second keeps its own and the third isn't
        // reached. Items whose main reward isn't VIP time take up no position.
        foreach (var (variant, duration) in Variants.Zip(remote.OfferVariantsDuration ?? []))
            variant.Duration = duration ?? variant.Duration;
    }
}
