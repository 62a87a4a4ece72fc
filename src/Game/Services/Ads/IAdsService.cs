using Vell;

namespace Dova.Ads;

/// <summary>The game's one way to banners, interstitials and rewarded adverts.</summary>
public interface IAdsService
{
    /// <summary>In screen pixels; 0 while no banner shows.</summary>
    float BannerSize { get; }

    /// <summary>No banner and no interstitials. Rewarded adverts stay, for the player asks for those.</summary>
    bool IsNoAdsMode { get; set; }

    IReadOnlyObservableVariable<bool> IsBannerActive { get; }

    void SetBannerActive(bool active);

    bool IsInterstitialReady(AdsPlacement placement);

    /// <param name="onAdViewAttemptCompleted">Called when a shown advert closes, and never when none was shown.</param>
    void ShowInterstitial(AdsPlacement placement, Action? onAdViewAttemptCompleted);

    bool IsRewardedReady(AdsPlacement placement);

    /// <param name="onComplete">Hears whether the reward was earned, also when nothing could be shown.</param>
    void ShowRewarded(AdsPlacement placement, Action<bool>? onComplete);

    void OnRewardedOfferShow(AdsPlacement placement, string? extra);
}
