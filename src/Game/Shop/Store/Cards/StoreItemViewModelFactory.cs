/*
 * Picks a card's view model by the item's main reward and keeps it for later requests. Create
 * calls Make the first time only, but sets the placement and action type on each call, so a shared
 * card reports those of its latest caller. Dispose disposes the cards that were made.
 */
using Dova.Ads;
using Dova.Analytics;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Store;

namespace Dova.UI;

/// <summary>Keeps one card for each item, wherever it is shown.</summary>
public sealed class StoreItemViewModelFactory(
    ItemViewModelFactory items, RewardedAdButtonViewModel.Factory adButtons, ContentAmountSystem amounts, AdsDataManager adsDataManager,
    AnalyticsService analytics) : IDisposable
{
    /// <summary>
    /// Keyed by instance, as StoreItemData defines no equality of its own.
    /// </summary>
    readonly Dictionary<StoreItemData, StoreItemViewModel> cache = [];

    public StoreItemViewModel Create(StoreItemData itemData, string? placement, PurchaseActionType purchaseActionType)
    {
        if (!cache.TryGetValue(itemData, out var card))
            card = cache[itemData] = Make(itemData);
        // Cards for real money and adverts keep a null Wallet, by which StoreCards.Buy hides the
        // currency button.
        if (itemData.PriceCurrency is not (PriceCurrency.Real or PriceCurrency.Ads))
            card.Wallet = items.Create(itemData.PriceCurrency.ToItemType());
        (card.Placement, card.PurchaseActionType) = (placement, purchaseActionType);
        return card;
    }

    public void Dispose()
    {
        foreach (var card in cache.Values)
            card.Dispose();
    }

    /// <summary>
    /// An undefined quantity throws before anything is cached, since its number sets the rows of
    /// the pile. The bundle arm must stay above the general no-adverts arm, or it would never be
    /// reached.
    /// </summary>
    StoreItemViewModel Make(StoreItemData item) => item.Definition.MainReward switch
    {
        BaseInventoryItemContent when !Enum.IsDefined(item.Quantity) => throw new ArgumentOutOfRangeException(nameof(item), item.Quantity, null),
        BaseInventoryItemContent goods =>
            new InventoryStoreItemViewModel(item, items.Create(goods.Type), amounts, adsDataManager, adButtons, analytics),
        NoAdsPurchaseReward when item.Definition.ExtraRewards.Count > 0 => new BundleAdsItemViewModel(item, amounts, adButtons, analytics),
        NoAdsPurchaseReward => new AdsItemViewModel(item, adButtons, analytics),
        _ => new StoreItemViewModel(item, adButtons, analytics),
    };
}
