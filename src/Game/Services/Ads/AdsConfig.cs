using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.GameContent;
using Dova.Restrictions;

namespace Dova.Ads;

public sealed class AdsConfig : Asset
{
    public IRestriction[] AdBannerRestrictions = [];

    /// <summary>How many adverts the coin shortage pop-up offers before its cooldown.</summary>
    public int DefaultAdCounterRestriction;
    public string DefaultAdCounterKey = "";
    public AdsBannerDisplayMode BannerDisplayMode;
    public TimeSpanData DefaultAdCounterCooldown = new();
}

public enum AdsBannerDisplayMode : byte
{
    /// <summary>Comes with the start screen, and stays.</summary>
    Default,
    RaceOnly,
}

/// <summary>What an advert at some placement pays.</summary>
public sealed class AdPlacementRewardConfig
{
    public bool IsPlacementActive = true;
    public IContentAmount? RewardAmount;
}
