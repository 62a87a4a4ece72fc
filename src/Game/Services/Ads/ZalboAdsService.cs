/*
 * Puts banners, interstitials and rewarded adverts behind IAdsService by calling the Zalbo SDK.
 * No-ads mode is on when either the flag in AdsDataManager or the SDK's premium flag says so, and
 * it holds back banners and interstitials but not rewarded adverts. Interstitials at the end of a
 * level are also reported to the race transition. Loading reads the SDK's premium flag, hence the
 * AfterZalbo stage.
 */
using Brimlo;
using Dova.Analytics;
using Dova.Common.EnumExtensions;
using Dova.EntryPoint;
using Vell;

namespace Dova.Ads;

/// <summary>Adverts through the publisher's SDK.</summary>
public sealed class ZalboAdsService(AdsDataManager adsDataManager, AnalyticsService analytics) : IAdsService, IGameEntryPointLoadable
{
    const string Step = "interstitial";

    readonly ObservableVariable<bool> isBannerActive = new(false);

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterZalbo;

    /// <summary>
    /// No-ads mode is checked again here, since the SDK's premium flag is read live and
    /// isBannerActive changes just in SetBannerActive.
    /// </summary>
    public float BannerSize => isBannerActive.Value && !IsNoAdsMode ? Zalbo.GetBackgroundBannerSize() : 0;

    public bool IsNoAdsMode
    {
        get => adsDataManager.IsNoAdsMode || Zalbo.isPremium;
        set
        {
            if (value)
            {
                // Turning the mode on takes the banner down. Turning it off doesn't bring the
                // banner back; that needs another SetBannerActive(true).
                SetBannerActive(false);
                Zalbo.enablePremium();
            }
            else
                Zalbo.disablePremium();
            adsDataManager.IsNoAdsMode = value;
        }
    }

    public IReadOnlyObservableVariable<bool> IsBannerActive => isBannerActive;

    public Task OnEntryPointLoading()
    {
        // The getter joins both flags, so a premium status known to the SDK alone is copied into
        // the game's data.
        adsDataManager.IsNoAdsMode = IsNoAdsMode;
        SetBannerActive(false);
        return Task.CompletedTask;
    }

    public void SetBannerActive(bool active)
    {
        // Set before the SDK is called, so a listener may hear of the change before the banner has
        // a size; BottomAdBannerMarginsProvider therefore refreshes at the end of the update.
        isBannerActive.Value = active && !IsNoAdsMode;
        if (isBannerActive.Value)
            Zalbo.showBanner();
        else
            Zalbo.hideBanner();
    }

    public bool IsInterstitialReady(AdsPlacement placement) => Zalbo.isInterstitialAvailable(PlaceOf(placement), 0);

    public void ShowInterstitial(AdsPlacement placement, Action? onAdViewAttemptCompleted)
    {
        var transition = analytics.RaceTransition;
        var isLevelEnd = placement == AdsPlacement.LevelEnd;
        if (IsNoAdsMode)
        {
            if (isLevelEnd)
                transition.Mark(Step, "skipped", "no_ads");
            // The callback isn't called here, in keeping with the interface, so a caller must not
            // wait for it alone to go on.
            return;
        }

        var flowId = transition.FlowId;
        if (isLevelEnd)
            transition.Enter(Step, PlaceOf(placement));
        var isAccepted = Zalbo.showInterstitial(PlaceOf(placement), OnClosed);
        if (IsTracked())
        {
            transition.Mark(Step, "api_result", isAccepted ? "accepted" : "not_shown");
            if (!isAccepted)
                transition.Exit(Step, "not_shown");
        }
        // Counted when the SDK accepts the advert, not when it closes, and for any placement.
        // IsInterstitialShownRestriction reads this counter.
        if (isAccepted)
            adsDataManager.InterstitialsViewsCounter++;

        bool IsTracked() => isLevelEnd && transition.IsCurrent(flowId);

        void OnClosed()
        {
            if (IsTracked())
                transition.Exit(Step, "attempt_callback");
            onAdViewAttemptCompleted?.Invoke();
        }
    }

    public bool IsRewardedReady(AdsPlacement placement) => Zalbo.isRewardedAvailable(PlaceOf(placement));

    public void ShowRewarded(AdsPlacement placement, Action<bool>? onComplete) => Zalbo.showRewarded(PlaceOf(placement), onComplete);

    public void OnRewardedOfferShow(AdsPlacement placement, string? extra) => analytics.TrackRewardedOffer(PlaceOf(placement), extra);

    static string PlaceOf(AdsPlacement placement) => placement.ToStringAttribute()!;
}
