using Dova.Ads;
using Dova.Analytics;
using Dova.Common;
using Dova.Engine.Tasks;
using Dova.Inventory;
using Dova.Store;
using Vell;
using Vell.Utils;

namespace Dova.UI;

/// <summary>An item with its price and its buy button. Whoever shows it does the buying.</summary>
[Path("Store")]
public class StoreItemViewModel : ViewModel, IDisposable
{
    readonly AnalyticsService analytics;
    readonly DoubleClickGuard doubleClicks = new();

    public StoreItemViewModel(StoreItemData itemData, RewardedAdButtonViewModel.Factory rewardedAdVMFactory, AnalyticsService analytics)
    {
        (ItemData, this.analytics) = (itemData, analytics);
        Discount = new(itemData.Discount);
        SubmitPurchase.ExecuteRequested += OnSubmitPurchase;
        if (itemData.CheckAvailableCurrency(PriceCurrency.Ads))
            RewardedAdButton.Value = rewardedAdVMFactory.Create(itemData.Placement);
    }

    public event Action<StoreItemData>? PurchaseSubmitted;

    public StoreItemData ItemData { get; }

    public PurchaseActionType PurchaseActionType { get; set; }

    public string? Placement { get; set; }

    public ObservableEvent PurchaseFinishedSuccessfully { get; } = new();

    /// <summary>The amount, and the ISO code of real money.</summary>
    public ObservableVariable<Tuple<float, string>> Price { get; } = new();

    /// <summary>The price before the discount; none for a discount that leaves nothing to pay.</summary>
    public ObservableVariable<Tuple<float, string>> DiscountedPrice { get; } = new();

    /// <summary>What the player has of the main price's currency, when that is one of the game's own.</summary>
    public ItemViewModel? Wallet { get; set; }

    public ObservableVariable<int> Discount { get; }

    public ObservableCommand SubmitPurchase { get; } = new();

    public ObservableVariable<bool> IsInteractable { get; } = new(false);

    public IReadOnlyObservableVariable<bool> IsPriceReceived => ItemData.IsPriceReceived;

    /// <summary>Only shows whether an advert is ready: the press goes to <see cref="SubmitPurchase"/>.</summary>
    public ObservableVariable<RewardedAdButtonViewModel> RewardedAdButton { get; } = new();

    /// <summary>Reads again what may have changed since it was last shown.</summary>
    public virtual void Refresh() { }

    public virtual void Dispose()
    {
        SubmitPurchase.ExecuteRequested -= OnSubmitPurchase;
        IsPriceReceived.Changed -= ShowPrice;
    }

    protected override void OnEnable()
    {
        ShowPrice(IsPriceReceived.Value);
        IsPriceReceived.Changed += ShowPrice;
        if (ItemData.PriceCurrency == PriceCurrency.Real)
            ReportOffer().Forget(this);
    }

    protected override void OnDisable() => IsPriceReceived.Changed -= ShowPrice;

    void OnSubmitPurchase()
    {
        if (doubleClicks.Admits())
            PurchaseSubmitted?.Invoke(ItemData);
    }

    void ShowPrice(bool isReceived)
    {
        IsInteractable.Value = isReceived;
        if (!isReceived)
            return;
        var price = (float)ItemData.Price;
        Price.Value = new(price, ItemData.ISO);
        if (ItemData.Discount < 100)
            DiscountedPrice.Value = new(price / (1 - ItemData.Discount / 100f), ItemData.ISO);
    }

    async Task ReportOffer()
    {
        await Wait.NextFrame();
        if (IsEnabled)
            analytics.TrackEvent(new IapOfferAnalyticsEvent(ItemData.Id, Placement ?? "", PurchaseActionType));
    }
}
