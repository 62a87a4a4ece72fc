using Dova.Engine;
using Dova.Engine.Interface;

namespace Brimlo.Internal;

/// <summary>The root of the SDK's own views: the menu in which testers switch adverts off. Consent is the native side's to ask for.</summary>
public sealed class ZalboUI : Component
{
    static ZalboUI? instance;

    public Toggle rewardedDisabled = null!, interstitialDisabled = null!, bannerDisabled = null!;
    public Button buttonClose = null!;

    /// <summary>Made at the first call; it outlives all scenes.</summary>
    public static ZalboUI getInstance() => instance = instance.OrNull() ?? ZBUtils.FindOrCreate<ZalboUI>(ZalboAssets.ZalboUI, "[ZalboUI]");

    /// <summary>Does nothing while it is shown.</summary>
    public void ShowDebugMenu()
    {
        if (Owner.IsActive)
            return;
        ZBBridgeManager.TrackEvent("show_debug_menu");
        rewardedDisabled.SetWithoutNotify(DebugService.RewardedDisabled);
        interstitialDisabled.SetWithoutNotify(DebugService.InterstitialDisabled);
        bannerDisabled.SetWithoutNotify(DebugService.BannerDisabled);
        Owner.SetActive(true);
    }

    protected override void OnCreate()
    {
        rewardedDisabled.OnValueChanged.Raised += isOn => DebugService.RewardedDisabled = isOn;
        interstitialDisabled.OnValueChanged.Raised += isOn => DebugService.InterstitialDisabled = isOn;
        bannerDisabled.OnValueChanged.Raised += isOn => DebugService.BannerDisabled = isOn;
        buttonClose.OnClick.Raised += () => Owner.SetActive(false);
    }
}
