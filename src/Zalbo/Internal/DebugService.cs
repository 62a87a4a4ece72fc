using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>An advert as the native side has reported it; "unknown" where it didn't say.</summary>
public sealed record ShownAd(string Type, string Time, string Network, string CreativeId);

/// <summary>Switches and records for developers.</summary>
public static class DebugService
{
    static readonly List<ShownAd> Ads = [];

    static DebugService() => App.Resetting += () =>
    {
        RewardedDisabled = InterstitialDisabled = BannerDisabled = IsInitialized = false;
        StartTime = 0;
        Ads.Clear();
    };

    /// <summary>Rewards come without an advert.</summary>
    public static bool RewardedDisabled { get; set; }

    /// <summary>Adverts between races close at once.</summary>
    public static bool InterstitialDisabled { get; set; }

    /// <summary>The banner never shows.</summary>
    public static bool BannerDisabled { get; set; }

    /// <summary>True once a remote configuration has asked for debugging.</summary>
    public static bool IsInitialized { get; internal set; }

    /// <summary>When the SDK was started, in whole seconds since 1970 (UTC); 0 before.</summary>
    public static long StartTime { get; internal set; }

    /// <summary>The adverts of this run, the newest last.</summary>
    public static IReadOnlyList<ShownAd> ShownAds => Ads;

    internal static void AddShownAd(string? type, string? time, string? network, string? creativeId) =>
        Ads.Add(new(OrUnknown(type), OrUnknown(time), OrUnknown(network), OrUnknown(creativeId)));

    static string OrUnknown(string? value) => string.IsNullOrEmpty(value) ? "unknown" : value;
}
