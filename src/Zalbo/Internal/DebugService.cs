using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>Switches for developers.</summary>
public static class DebugService
{
    static DebugService() => App.Resetting += () => RewardedDisabled = InterstitialDisabled = BannerDisabled = false;

    /// <summary>Rewards come without an advert.</summary>
    public static bool RewardedDisabled { get; set; }

    public static bool InterstitialDisabled { get; set; }
    public static bool BannerDisabled { get; set; }
}
