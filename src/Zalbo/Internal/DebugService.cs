using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>Switches for developers.</summary>
public static class DebugService
{
    static DebugService() => App.Resetting += () => RewardedDisabled = InterstitialDisabled = BannerDisabled = false;

    /// <summary>Rewards come without an advert.</summary>
    public static bool RewardedDisabled { get; set; }

    /// <summary>Adverts between races close at once.</summary>
    public static bool InterstitialDisabled { get; set; }

    /// <summary>The banner never shows.</summary>
    public static bool BannerDisabled { get; set; }
}
