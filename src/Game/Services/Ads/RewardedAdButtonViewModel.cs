/*
 * Drives a button that pays out a reward either for a spent skip token or for a watched advert.
 * While enabled, it checks once a second whether an advert is ready and follows the token count
 * and the placement, publishing the outcome in IsReady and IsSkippable. A press goes to OnPressed,
 * which tries the token first and falls back to IAdsService.ShowRewarded; both ways end in
 * onComplete. OnEnable and OnDisable must stay mirror images, as the subscriptions and the
 * cancellation source live between them.
 */
using Dova.Analytics;
using Dova.Common;
using Dova.Common.EnumExtensions;
using Dova.Engine.Tasks;
using Dova.Inventory;
using Vell;

namespace Dova.Ads;

/// <summary>A button that offers a reward for an advert. A skip token stands in for the watching.</summary>
public sealed class RewardedAdButtonViewModel : ViewModel
{
    const float UpdateDeltaTime = 1;
    const string Step = "rewarded";

    readonly IAdsService adsService;
    readonly AnalyticsService analytics;
    readonly InventoryStorage inventory;
    readonly Action<bool>? onComplete;
    readonly DoubleClickGuard doubleClicks = new();
    CancellationTokenSource? activityCts;

    RewardedAdButtonViewModel(IAdsService adsService, AnalyticsService analytics, InventoryStorage inventory, Action<bool>? onComplete) =>
        (this.adsService, this.analytics, this.inventory, this.onComplete) = (adsService, analytics, inventory, onComplete);

    public ObservableVariable<bool> IsReady { get; } = new(false);

    public ObservableVariable<bool> IsSkippable { get; } = new(false);

    public ObservableVariable<AdsPlacement> Placement { get; } = new(AdsPlacement.None);

    public ObservableCommand ShowRewardedVideo { get; } = new();

    public ObservableEvent RewardedVideoRequested { get; } = new();

    protected override void OnEnable()
    {
        activityCts = new();
        // Comes first, because both tasks below read IsSkippable: a stale false would report an
        // offer to a player who holds a token.
        UpdateSkipState();
        ReportOffer(activityCts.Token).Forget(this);
        PollReadiness(activityCts.Token).Forget(this);
        ShowRewardedVideo.ExecuteRequested += OnPressed;
        Placement.Changed += OnPlacementChanged;
        inventory.ItemQuantityChanged += OnItemQuantityChanged;
    }

    protected override void OnDisable()
    {
        // Ends a pending offer report and the endless polling loop. An advert already requested
        // isn't tied to this token, so its result can still reach onComplete after the button is
        // disabled.
        activityCts.SafeCancelAndDispose();
        ShowRewardedVideo.ExecuteRequested -= OnPressed;
        Placement.Changed -= OnPlacementChanged;
        inventory.ItemQuantityChanged -= OnItemQuantityChanged;
    }

    /// <summary>A frame later, so that a button that is hidden at once doesn't count as an offer.</summary>
    async Task ReportOffer(CancellationToken cancellation)
    {
        await Wait.NextFrame(cancellation);
        if (!IsSkippable.Value)
            adsService.OnRewardedOfferShow(Placement.Value, null);
    }

    async Task PollReadiness(CancellationToken cancellation)
    {
        while (true)
        {
            UpdateReadiness();
            // Unscaled time keeps the checks coming while the game's time scale is 0.
            await Wait.Seconds(UpdateDeltaTime, TimeKind.Unscaled, cancellation);
        }
    }

    /// <summary>
    /// A token makes the button ready even when no advert is.
    /// </summary>
    void UpdateReadiness() => IsReady.Value = IsSkippable.Value || adsService.IsRewardedReady(Placement.Value);

    void UpdateSkipState() => IsSkippable.Value = inventory.Has(ItemType.AdSkipToken, 1);

    void OnPlacementChanged(AdsPlacement placement) => UpdateReadiness();

    void OnItemQuantityChanged(ItemType item, int quantityBefore, int delta, string? source)
    {
        // IsReady isn't touched here and follows at the next poll, up to a second later.
        if (item == ItemType.AdSkipToken)
            UpdateSkipState();
    }

    void OnPressed()
    {
        if (!doubleClicks.Admits())
            return;
        var placement = Placement.Value;
        // Null for other placements, which turns the transition?. calls below into no-ops.
        var transition = placement == AdsPlacement.MultiplyLevelReward ? analytics.RaceTransition : null;
        transition?.Mark("finish_screen", "multiplier_clicked", "rewarded");
        // The spending itself decides, not IsSkippable. If a token could be taken, the reward is
        // granted at once and no advert is requested.
        if (inventory.TrySpend(ItemType.AdSkipToken, 1, ContentChangeSource.AdSkip))
        {
            transition?.Mark(Step, "skipped", "ad_skip_token");
            onComplete?.Invoke(true);
            return;
        }

        // The event is raised just for an advert that is ready, while ShowRewarded below is called
        // either way, so that onComplete hears false when nothing could be shown.
        if (adsService.IsRewardedReady(placement))
            RewardedVideoRequested.Raise();
        var flowId = transition?.FlowId;
        transition?.Enter(Step, placement.ToStringAttribute());
        adsService.ShowRewarded(placement, isRewarded =>
        {
            if (transition != null && transition.IsCurrent(flowId))
                transition.Exit(Step, isRewarded ? "completed" : "not_rewarded");
            onComplete?.Invoke(isRewarded);
        });
    }

    public sealed class Factory(IAdsService adsService, AnalyticsService analytics, InventoryStorage inventory)
    {
        /// <param name="onComplete">Hears whether the reward was earned.</param>
        public RewardedAdButtonViewModel Create(AdsPlacement placement, Action<bool>? onComplete = null) =>
            new(adsService, analytics, inventory, onComplete) { Placement = { Value = placement } };
    }
}
