using Dova.Engine.Injection;
using Dova.EntryPoint;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Offers;
using Dova.Store;
using Vell;

namespace Dova.Customization;

/// <summary>Knows which pieces the store sells, and which of them the player's stars or gems would pay for.</summary>
public sealed class WardrobeAffordableManager(WardrobeCustomizationDataManager wardrobe, InventoryStorage inventory, StoreManager store,
    BundleOfferDataProbeSystem offers) : IInitializable, IDisposable, IGameEntryPointLoadable
{
    readonly OrderedDictionary<WardrobeItemData, ItemValue> prices = [];
    readonly HashSet<WardrobeItemType> affordableItemTypes = [];

    public event Action? AffordablesUpdated;

    /// <summary>Those that cost stars or gems and haven't been bought.</summary>
    public IReadOnlyList<WardrobeItemData> Items => prices.Keys;

    /// <summary>Stays what it was when nothing is affordable any more.</summary>
    public ObservableVariable<WardrobeItemData> FirstAffordableItem { get; } = new();

    public IReadOnlySet<WardrobeItemType> AffordableItemTypes => affordableItemTypes;

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public void Initialize() => store.PurchaseFinished += OnPurchaseFinished;

    public void Dispose() => store.PurchaseFinished -= OnPurchaseFinished;

    /// <summary>In stars where there is a choice; none for an item that only money or an advert pays for.</summary>
    public static ItemValue? PriceOf(StoreItemData item) =>
        item.GetCurrencyPrice(PriceCurrency.Star) is > 0 and var stars ? new(ItemType.StarCurrency, (int)stars)
        : item.GetCurrencyPrice(PriceCurrency.Hard) is > 0 and var gems ? new(ItemType.HardCurrency, (int)gems)
        : null;

    /// <summary>What a bundle holds is sold singly only once that offer has expired.</summary>
    public StoreItemData? FindOnSale(WardrobeItemData item) =>
        !item.IsOwned.Value && (!offers.IsWardrobeItemFromOffer(item.Config) || offers.IsExpiredOfferWardrobeItem(item.Config))
        && store.TryGetStoreItemForWardrobe(item.Config, out var sold) ? sold : null;

    public Task OnEntryPointLoading()
    {
        foreach (var item in wardrobe.Items.Values)
        {
            if (FindOnSale(item) is not { } sold)
                continue;
            if (PriceOf(sold) is { } price)
                prices.Add(item, price);
            item.IsBuyable.Value = prices.ContainsKey(item) || sold.CheckAvailableCurrency(PriceCurrency.Soft)
                || sold.CheckAvailableCurrency(PriceCurrency.Real) || sold.CheckAvailableCurrency(PriceCurrency.Ads);
        }
        return Task.CompletedTask;
    }

    public void UpdateAffordables()
    {
        affordableItemTypes.Clear();
        foreach (var (item, price) in prices)
        {
            item.IsAffordable.Value = !item.IsOwned.Value && inventory.Has(price);
            if (!item.IsAffordable.Value)
                continue;
            if (affordableItemTypes.Count == 0)
                FirstAffordableItem.Value = item;
            affordableItemTypes.Add(item.Config.Type);
        }
        AffordablesUpdated?.Invoke();
    }

    /// <summary>The payment was heard of before the piece was owned, so what was worked out then still counts it.</summary>
    void OnPurchaseFinished(StoreItemDefinition definition, bool isSuccessful, PurchaseMetadata? metadata)
    {
        if (!isSuccessful || definition.MainReward is not WardrobeItemContent content
            || !wardrobe.TryGetData(content.Config.Id, out var item))
            return;
        prices.Remove(item);
        item.IsAffordable.Value = false;
        UpdateAffordables();
    }
}
