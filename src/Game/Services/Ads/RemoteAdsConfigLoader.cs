/*
 * Carries advert settings from the remote configuration into the AdsConfig object.
 * GetDefaultConfig offers the config's current values as defaults, and LoadRemoteData writes the
 * received ones over the same object, so whoever reads it later gets the remote values.
 */
using Brimlo;
using Dova.Common.TimeSpanExtensions;
using Dova.Remote;

namespace Dova.Ads;

/// <summary>The section "Ads" of the remote configuration.</summary>
public sealed class RemoteAdsData
{
    public int DefaultAdCounterRestriction;
    public TimeSpanData? DefaultAdCounterCooldown;
    public AdsBannerDisplayMode BannerDisplayMode;
}

public sealed class RemoteAdsConfigLoader(AdsConfig config) : RemoteConfigLoader<RemoteAdsData>
{
    public override string? DataSource => Zalbo.gameConfig.Ads;

    protected override RemoteAdsData GetDefaultConfig() => new()
    {
        DefaultAdCounterRestriction = config.DefaultAdCounterRestriction,
        DefaultAdCounterCooldown = config.DefaultAdCounterCooldown,
        BannerDisplayMode = config.BannerDisplayMode,
    };

    protected override void LoadRemoteData(RemoteAdsData remoteData)
    {
        config.DefaultAdCounterRestriction = remoteData.DefaultAdCounterRestriction;
        // A section without a cooldown yields null, which becomes a default-constructed
        // TimeSpanData so that the config doesn't hold null.
        config.DefaultAdCounterCooldown = remoteData.DefaultAdCounterCooldown ?? new();
        config.BannerDisplayMode = remoteData.BannerDisplayMode;
    }
}
