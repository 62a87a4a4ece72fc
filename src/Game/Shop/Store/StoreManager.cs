/*
 * Takes a purchase from the request to the granted goods. Both SubmitPurchase overloads look the
 * item up by id and branch by currency; an attempt that isn't turned down early ends in Finish,
 * which grants the rewards if it was paid and raises PurchaseFinished. Game currencies finish
 * inside the call, while an advert or real money can finish later, through a callback or the
 * purchase service's events. Real money is refused until OnEntryPointLoading has started that
 * service and its prices have come in.
 */
using System.Diagnostics.CodeAnalysis;
using Dova.Ads;
using Dova.Analytics;
using Dova.Customization;
using Dova.Engine;
using Dova.EntryPoint;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Persistence;

namespace Dova.Store;

/// <summary>The one way to buy anything: for the game's currencies, for an advert or for real money.</summary>
public sealed class StoreManager : ISavable, IGameEntryPointLoadable
{
    readonly IPurchaseService purchaseService;
    readonly AdsDataManager adsDataManager;
    readonly IAdsService adsService;
    readonly InventoryStorage inventory;
    readonly GameContentGrantingSystem grantingSystem;
    readonly Dictionary<string, StoreItemData> itemsById;
    bool isInitialized;

    public StoreManager(StoreConfig config, GameContentGrantingSystem grantingSystem, InventoryStorage inventory,
        AdsDataManager adsDataManager, IAdsService adsService, IPurchaseService purchaseService)
    {
        (this.grantingSystem, this.inventory) = (grantingSystem, inventory);
        (this.adsDataManager, this.adsService, this.purchaseService) = (adsDataManager, adsService, purchaseService);
        StoreItemsData = [.. config.StoreItems.Select(definition => new StoreItemData(definition))];
        // Holds the same instances as StoreItemsData, so a new price shows in both. Two items with
        // one id make ToDictionary throw.
        itemsById = StoreItemsData.ToDictionary(item => item.Id);
        purchaseService.PricesReceived += OnPricesReceived;
        purchaseService.OrderFinished += OnOrderFinished;
        purchaseService.OrderDeferred += product => PurchaseDeferred?.Invoke(itemsById[product.Id].Definition);
    }

    /// <summary>The end of every attempt that was begun, and whether the goods were granted.</summary>
    public event Action<StoreItemDefinition, bool, PurchaseMetadata?>? PurchaseFinished;

    /// <summary>With the placement. A skip token and a preferred currency of the game's own finish without it.</summary>
    public event Action<StoreItemDefinition, string?>? PurchaseSubmitted;

    public event Action<StoreItemDefinition>? PurchaseDeferred;

    public IReadOnlyList<StoreItemData> StoreItemsData { get; }

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading()
    {
        // Includes items that take real money only as an alternative. Local prices come later
        // through PricesReceived, and loading doesn't wait for them.
        purchaseService.Start([.. StoreItemsData
            .Where(item => item.CheckAvailableCurrency(PriceCurrency.Real))
            .Select(item => new Product(item.Id, item.GetCurrencyPrice(PriceCurrency.Real), "USD", item.Definition.ConsumeType))]);
        return Task.CompletedTask;
    }

    /// <summary>Null for a definition that isn't the catalogue's own.</summary>
    public StoreItemData? Find(StoreItemDefinition? definition) => StoreItemsData.FirstOrDefault(item => item.Definition == definition);

    /// <summary>
    /// Only main rewards are searched, so a wardrobe item among the extras isn't found. The first
    /// match in catalogue order wins.
    /// </summary>
    public bool TryGetStoreItemForWardrobe(WardrobeItemConfig itemConfig, [NotNullWhen(true)] out StoreItemData? storeItemData)
    {
        storeItemData = StoreItemsData.FirstOrDefault(item => (item.Definition.MainReward as WardrobeItemContent)?.Config == itemConfig);
        return storeItemData != null;
    }

    /// <summary>Buys for the main price. True when it is bought, or on its way.</summary>
    public bool SubmitPurchase(string productId, string? placement, PurchaseActionType actionType)
    {
        if (!TryFind(productId, out var item))
            return false;
        var order = new PurchaseOrder(productId, placement, actionType);
        return item.PriceCurrency switch
        {
            PriceCurrency.Real => BuyForRealMoney(item, order),
            PriceCurrency.Ads => BuyForAdvert(item, order),
            _ => Enum.IsDefined(item.PriceCurrency) && BuyForMainPrice(item, item.PriceCurrency, order),
        };
    }

    /// <summary>Buys for one of the item's prices. True when it is bought, or on its way.</summary>
    public bool SubmitPurchase(StoreItemData itemData, PriceCurrency preferredCurrency, string? placement, PurchaseActionType actionType)
    {
        // Goes on with the catalogue's own item and not the instance passed in. A currency without
        // a price must stop here, for GetCurrencyPrice would answer 0 and the item would cost
        // nothing.
        if (!TryFind(itemData.Id, out var item) || !item.CheckAvailableCurrency(preferredCurrency))
            return false;
        var order = new PurchaseOrder(item.Id, placement, actionType);
        if (preferredCurrency == PriceCurrency.Real)
            return BuyForRealMoney(item, order);
        if (preferredCurrency == PriceCurrency.Ads)
            return BuyForAdvert(item, order);
        var amount = (int)item.GetCurrencyPrice(preferredCurrency);
        var isPaid = inventory.TrySpend(preferredCurrency.ToItemType(), amount, ContentChangeSource.Store);
        return Finish(item, isPaid, Describe(order, preferredCurrency, amount));
    }

    public void Load(SaveData saveData) => purchaseService.State = saveData.Store;

    public void Save(ref SaveData saveData) => saveData.Store = purchaseService.State;

    static PurchaseMetadata Describe(PurchaseOrder order, PriceCurrency currency, decimal price) =>
        new(order.ProductId, currency, price, order.Placement) { ActionType = order.ActionType };

    bool TryFind(string productId, [NotNullWhen(true)] out StoreItemData? item)
    {
        if (!itemsById.TryGetValue(productId, out item))
            Log.Error($"[Store Manager] Unknown product id:{productId}");
        return item != null;
    }

    bool BuyForMainPrice(StoreItemData item, PriceCurrency currency, PurchaseOrder order)
    {
        var kind = currency.ToItemType();
        var price = item.Definition.Price;
        // Raised before the spending, so that listeners hear of the start before Finish tells them
        // of the end within the same call.
        PurchaseSubmitted?.Invoke(item.Definition, order.Placement);
        return Finish(item, inventory.TrySpend(kind, (int)price, ContentChangeSource.Store), Describe(order, item.PriceCurrency, price));
    }

    bool BuyForAdvert(StoreItemData item, PurchaseOrder order)
    {
        var definition = item.Definition;
        var counterKey = item.Placement.ToString();
        // With a MaxAdShowCount of 2, counters 0, 1 and 2 can still buy and 3 is used up. This
        // comes before the skip token is tried, so a token can't get past the limit. When the
        // fallback is adverts too, the answer is false and no event is raised.
        if (adsDataManager.GetCooldownCounterData(counterKey, definition.Cooldown).Counter > definition.MaxAdShowCount)
            return item.NoAdsFallbackCurrency != PriceCurrency.Ads && BuyForMainPrice(item, item.NoAdsFallbackCurrency, order);

        if (inventory.TrySpend(ItemType.AdSkipToken, 1, ContentChangeSource.AdSkip))
            OnAdvertClosed(true);
        else if (adsService.IsRewardedReady(item.Placement))
        {
            // Comes before ShowRewarded, so the submission is heard first however soon the advert
            // calls back.
            PurchaseSubmitted?.Invoke(definition, order.Placement);
            adsService.ShowRewarded(item.Placement, OnAdvertClosed);
        }
        else
            return false;
        return true;

        void OnAdvertClosed(bool isRewarded)
        {
            // Counted before Finish, so a listener to PurchaseFinished that reads the counter gets
            // the new number. A skip token comes through here and counts as an advert. An advert
            // without a reward isn't counted but still reaches Finish, which ends the attempt for
            // listeners.
            if (isRewarded)
                adsDataManager.IncreaseCooldownCounter(counterKey, definition.Cooldown);
            Finish(item, isRewarded, isRewarded ? Describe(order, PriceCurrency.Ads, definition.Price) : null);
        }
    }

    bool BuyForRealMoney(StoreItemData item, PurchaseOrder order)
    {
        if (!isInitialized)
        {
            Log.Error("[Store Manager] Submit Purchase Failed. Store not initialized.");
            // PurchaseFinished is raised here without a PurchaseSubmitted before it, so listeners
            // can't rely on pairs.
            return Finish(item, false, null);
        }
        if (!purchaseService.TrySubmit(order))
            return Finish(item, false, Describe(order, PriceCurrency.Real, item.Price) with { ResultType = PurchaseResultType.Failed });
        // The purchase service never answers inside a call, so the order can't finish before this
        // event.
        PurchaseSubmitted?.Invoke(item.Definition, order.Placement);
        return true;
    }

    void OnPricesReceived(IReadOnlyList<Product> products)
    {
        isInitialized = true;
        // Unknown ids are passed over. An item with real money only as an alternative is left out
        // too, as UpdatePrice would replace its main price with a sum of real money.
        foreach (var product in products)
            if (itemsById.GetValueOrDefault(product.Id) is { PriceCurrency: PriceCurrency.Real } item)
                item.UpdatePrice(product.LocalPrice, product.IsoCurrencyCode);
        Log.Info("[Store Manager] Initialize Succeeded.");
    }

    void OnOrderFinished(Product product, PurchaseOrder order, PurchaseResultType result)
    {
        var isBought = result == PurchaseResultType.Successful;
        // An order can outlast the run that placed it, so the item is found by product id, which
        // must be in the catalogue or the lookup throws.
        Finish(itemsById[product.Id], isBought, Describe(order, PriceCurrency.Real, product.LocalPrice) with
        {
            Product = product,
            ActionType = isBought ? PurchaseActionType.User : order.ActionType,
            ResultType = result,
        });
    }

    /// <summary>
    /// Call it once for each attempt, as every call with isPaid grants the rewards again. They are
    /// granted before the event, so listeners find the goods already given. The result is handed
    /// back for the Buy methods to return.
    /// </summary>
    bool Finish(StoreItemData item, bool isPaid, PurchaseMetadata? metadata)
    {
        if (isPaid)
        {
            grantingSystem.Process(item.Definition.Rewards, $"iap_{item.Id}");
            Log.Info($"[Store Manager] Item Processed with Id: {item.Id}, Placement: {metadata?.Placement}");
        }
        PurchaseFinished?.Invoke(item.Definition, isPaid, metadata);
        return isPaid;
    }
}
