/*
 * Feeds the card of a currency pile with its amount and, when it is priced in adverts, with how
 * many were watched and how long the wait is. OnEnable and Refresh go through ReadAdState, which
 * copies the stored counter into the observables. From OnEnable until OnDisable an advert card
 * also runs CountDown in each frame, which moves the timer and has the counter read again at the
 * end of a wait.
 */
using Dova.Ads;
using Dova.Analytics;
using Dova.Common;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine.Tasks;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Store;
using Dova.UI.ItemFlow;
using Vell;

namespace Dova.UI;

/// <summary>The card of a pile of coins, gems or stars. The item's quantity says how big the pile looks.</summary>
public sealed class InventoryStoreItemViewModel(
    StoreItemData itemData, ItemViewModel goods, ContentAmountSystem contentAmountSystem, AdsDataManager adsDataManager,
    RewardedAdButtonViewModel.Factory rewardedAdVMFactory, AnalyticsService analytics)
    : StoreItemViewModel(itemData, rewardedAdVMFactory, analytics)
{
    DateTime cooldownEnd;
    CancellationTokenSource? adStateCts;

    public ItemViewModel Goods => goods;

    public ObservableVariable<int> Amount { get; } = new(0);

    public ObservableVariable<ItemFlowAnimationViewModel> RewardDropAnimation { get; } = new(new ItemFlowAnimationViewModel(goods));

    /// <summary>False while its adverts are used up.</summary>
    public ObservableVariable<bool> IsReady { get; } = new(true);

    /// <summary>Seconds until it is ready again.</summary>
    public ObservableVariable<float> CooldownTimer { get; } = new(0);

    /// <summary>
    /// A MaxAdShowCount of 2 gives 3 here, so after one advert the card says 3 - 1 = 2 left.
    /// </summary>
    public ObservableVariable<int> MaxAdsCount { get; } = new(itemData.Definition.MaxAdShowCount + 1);

    public ObservableVariable<int> WatchedAdsCount { get; } = new(0);

    public bool IsAdsPriced => ItemData.PriceCurrency == PriceCurrency.Ads;

    public override void Refresh()
    {
        Amount.Value = contentAmountSystem.AmountOf(ItemData.Definition.MainReward);
        if (IsAdsPriced)
            ReadAdState();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (!IsAdsPriced)
            return;
        adStateCts = new();
        ReadAdState();
        CalendarWait.EachFrame(CountDown, adStateCts.Token).Forget(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        adStateCts.SafeCancelAndDispose();
    }

    void ReadAdState()
    {
        var counter = adsDataManager.GetCooldownCounterData(ItemData.Placement.ToString(), ItemData.Definition.Cooldown);
        WatchedAdsCount.Value = counter.Counter;
        cooldownEnd = counter.CooldownEnd;
        // StoreManager applies the same limit when it sells: with a MaxAdShowCount of 2, counters
        // 0 to 2 are ready and 3 is not. Change both together.
        IsReady.Value = counter.Counter <= ItemData.Definition.MaxAdShowCount;
    }

    void CountDown()
    {
        cooldownEnd = CalendarWait.Within(ItemData.Definition.Cooldown, cooldownEnd);
        CooldownTimer.Value = IsReady.Value ? 0 : CalendarWait.SecondsUntil(cooldownEnd);
        // IsReady changes only when the counter is read, so without this the button would stay
        // hidden after the wait until Refresh or the next OnEnable.
        if (!IsReady.Value && CooldownTimer.Value == 0)
            ReadAdState();
    }
}
