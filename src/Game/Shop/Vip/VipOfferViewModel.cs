/*
 * Presents VIP to both the store and the pop-up: the perks, the lengths on sale and the time left.
 * The owner gets an instance from Create and sets PurchaseActionType and OpenSource before it is
 * enabled, since OnEnable passes them on to each offer. A press on an offer goes through Buy to
 * the store manager; the resulting term comes back by way of the data manager, whose IsActive
 * starts and stops the countdown.
 */
using Dova.Ads;
using Dova.Analytics;
using Dova.Common;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Store;
using Dova.UI;
using Vell;

namespace Dova.VipOffer;

/// <summary>What VIP gives and what it costs, in its own window and in the store.</summary>
public sealed class VipOfferViewModel : ViewModel
{
    readonly VipOfferDataManager manager;
    readonly StoreManager storeManager;
    /// <summary>
    /// Belongs to the running countdown; RunCountdown replaces it, and OnDisable ends it.
    /// </summary>
    CancellationTokenSource? updateTimerCts;

    VipOfferViewModel(
        VipOfferDataManager manager, StoreManager storeManager, RewardedAdButtonViewModel.Factory adButtons, AnalyticsService analytics)
    {
        (this.manager, this.storeManager) = (manager, storeManager);
        // Lengths that the store manager can't find are left out, so Offers may be shorter than
        // the configured list, or empty.
        foreach (var definition in manager.Config.OfferVariantsItemsDefinitions)
            if (storeManager.Find(definition) is { } item)
                Offers.Add(new VipOfferStoreItemViewModel(item, adButtons, analytics));
    }

    public PurchaseActionType PurchaseActionType { get; set; }

    public string? OpenSource { get; set; }

    public ObservableVariable<int> AdSkipCount { get; } = new(0);

    /// <summary>How much faster nitro charges.</summary>
    public ObservableVariable<int> NitroBonusPercent { get; } = new(0);

    public ObservableCollection<VipOfferStoreItemViewModel> Offers { get; } = [];

    public IReadOnlyObservableVariable<bool> IsActive => manager.IsActive;

    /// <summary>Seconds left as a VIP.</summary>
    public ObservableVariable<float> ExpirationTimer { get; } = new(0);

    public static VipOfferViewModel Create(IResolver resolver) => new(
        resolver.Resolve<VipOfferDataManager>(), resolver.Resolve<StoreManager>(),
        resolver.Resolve<RewardedAdButtonViewModel.Factory>(), resolver.Resolve<AnalyticsService>());

    protected override void OnEnable()
    {
        AdSkipCount.Value = manager.Config.AdSkipCount;
        // A multiplier of 1.5 gives 50. Rounding comes before the cast because 1.15 is held as
        // slightly less, and the cast alone would turn 14.99999 into 14 instead of 15.
        NitroBonusPercent.Value = (int)MathF.Round((manager.NitroChargeSpeedMultiplier - 1) * 100);
        foreach (var offer in Offers)
        {
            (offer.Placement, offer.PurchaseActionType) = (OpenSource, PurchaseActionType);
            offer.PurchaseSubmitted += Buy;
        }
        IsActive.Changed += RunCountdown;
        // Started by hand for a VIP who is already active, as the subscription only tells of later
        // changes.
        RunCountdown(IsActive.Value);
    }

    protected override void OnDisable()
    {
        foreach (var offer in Offers)
            offer.PurchaseSubmitted -= Buy;
        IsActive.Changed -= RunCountdown;
        RunCountdown(false);
    }

    void Buy(StoreItemData item) => storeManager.SubmitPurchase(item.Id, OpenSource, PurchaseActionType);

    void RunCountdown(bool isRunning)
    {
        // Whatever ran before is stopped first, so repeated calls leave one countdown at most.
        updateTimerCts.SafeCancelAndDispose();
        if (!isRunning)
            return;
        updateTimerCts = new();
        // The expiration is read anew at each step, so time bought during a running term shows at
        // once, though IsActive doesn't change.
        CalendarWait.EachFrame(() => ExpirationTimer.Value = CalendarWait.SecondsUntil(manager.ExpirationTimestamp), updateTimerCts.Token)
            .Forget(this);
    }
}

/// <summary>One length of VIP.</summary>
public sealed class VipOfferStoreItemViewModel(StoreItemData itemData, RewardedAdButtonViewModel.Factory adButtons, AnalyticsService analytics)
    : StoreItemViewModel(itemData, adButtons, analytics)
{
    /// <summary>In seconds.</summary>
    public ObservableVariable<float> Duration { get; } = new(0);

    public ObservableVariable<int> DaysDuration { get; } = new(0);

    protected override void OnEnable()
    {
        base.OnEnable();
        if (ItemData.Definition.MainReward is not VipOfferContent content)
            return;
        // Read at each enabling, so a duration that came from the remote configuration is picked
        // up. Days counts whole days: 7 days give 604800 seconds and 7, while 36 hours give 129600
        // and 1.
        TimeSpan duration = content.Duration;
        (Duration.Value, DaysDuration.Value) = ((float)duration.TotalSeconds, duration.Days);
    }
}
