namespace Dova.Store;

/// <summary>Sells for real money. It never answers inside a call.</summary>
public interface IPurchaseService
{
    /// <summary>It has started, and these are its prices.</summary>
    event Action<IReadOnlyList<Product>>? PricesReceived;

    event Action<Product, PurchaseOrder, PurchaseResultType>? OrderFinished;

    /// <summary>The order waits for somebody's approval, perhaps until another run of the game.</summary>
    event Action<Product>? OrderDeferred;

    StoreSaveData State { get; set; }

    void Start(IReadOnlyList<Product> products);

    /// <summary>False when it refuses; nothing more is then heard of the order.</summary>
    bool TrySubmit(PurchaseOrder order);
}
