/*
 * Turns one store item into up to four payment buttons, for stars, gems, money and adverts. Which
 * of them show and what they cost is read once, at construction; whether stars and gems suffice is
 * worked out in OnEnable and then follows the inventory until OnDisable releases the
 * subscriptions. Each command ends in Submit, which only reports the item and the chosen currency,
 * so the buying is up to the listener.
 */
using Dova.Ads;
using Dova.Analytics;
using Dova.Common;
using Dova.Inventory;
using Dova.Store;
using Vell;

namespace Dova.UI;

/// <summary>A button for each way in which one piece can be paid.</summary>
public sealed class LockerRoomStoreItemViewModel(StoreItemData itemData, RewardedAdButtonViewModel.Factory rewardedAdVMFactory,
    AnalyticsService analytics, InventoryStorage inventory) : StoreItemViewModel(itemData, rewardedAdVMFactory, analytics)
{
    readonly Subscriptions subscriptions = new();

    /// <summary>
    /// Hides the base class's member of the same name, so that the listener also learns the
    /// currency. Whoever subscribes through a StoreItemViewModel reference gets the base member,
    /// which Submit doesn't raise.
    /// </summary>
    public new event Action<StoreItemData, PriceCurrency>? PurchaseSubmitted;

    public ObservableVariable<bool> IsStarsButtonVisible { get; } = new(itemData.CheckAvailableCurrency(PriceCurrency.Star));
    public ObservableVariable<bool> IsAdsButtonVisible { get; } = new(itemData.CheckAvailableCurrency(PriceCurrency.Ads));
    public ObservableVariable<bool> IsIapButtonVisible { get; } = new(itemData.CheckAvailableCurrency(PriceCurrency.Real));
    public ObservableVariable<bool> IsHardCurrencyButtonVisible { get; } = new(itemData.CheckAvailableCurrency(PriceCurrency.Hard));

    /// <summary>
    /// The cast to int drops a fraction, and the comparison in OnEnable uses the same whole number
    /// that the button shows.
    /// </summary>
    public ObservableVariable<int> StarPrice { get; } = new((int)itemData.GetCurrencyPrice(PriceCurrency.Star));
    public ObservableVariable<int> HardCurrencyPrice { get; } = new((int)itemData.GetCurrencyPrice(PriceCurrency.Hard));

    /// <summary>Whether the player could pay that price now.</summary>
    public ObservableVariable<bool> HasStars { get; } = new(true);

    public ObservableVariable<bool> HasGems { get; } = new(true);

    /// <summary>Money may be the item's second price, which the card's own price doesn't show.</summary>
    public ObservableVariable<Tuple<float, string>> RealPrice { get; } =
        new(Tuple.Create((float)itemData.GetCurrencyPrice(PriceCurrency.Real), itemData.ISO.Length > 0 ? itemData.ISO : "USD"));

    public ObservableCommand SubmitPurchaseStar { get; } = new();
    public ObservableCommand SubmitPurchaseAds { get; } = new();
    public ObservableCommand SubmitPurchaseIap { get; } = new();
    public ObservableCommand SubmitPurchaseHardCurrency { get; } = new();

    protected override void OnEnable()
    {
        base.OnEnable();
        Compare(ItemType.StarCurrency, StarPrice.Value, HasStars);
        Compare(ItemType.HardCurrency, HardCurrencyPrice.Value, HasGems);
        subscriptions.On(SubmitPurchaseStar, () => Submit(PriceCurrency.Star));
        subscriptions.On(SubmitPurchaseAds, () => Submit(PriceCurrency.Ads));
        subscriptions.On(SubmitPurchaseIap, () => Submit(PriceCurrency.Real));
        subscriptions.On(SubmitPurchaseHardCurrency, () => Submit(PriceCurrency.Hard));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        subscriptions.Release();
    }

    /// <summary>
    /// Sets the flag at once and again on each change of the owned quantity. An equal amount is
    /// enough: 50 gems pay for a price of 50. The inventory must know the currency, since its data
    /// is used without a null check.
    /// </summary>
    void Compare(ItemType currency, int price, ObservableVariable<bool> isEnough)
    {
        isEnough.Value = inventory.Has(currency, price);
        subscriptions.On(inventory.GetItemData(currency)!.Quantity, quantity => isEnough.Value = quantity >= price);
    }

    void Submit(PriceCurrency currency) => PurchaseSubmitted?.Invoke(ItemData, currency);
}
