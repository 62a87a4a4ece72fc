/*
 * Plays the part of the shop behind IPurchaseService. Start takes the products, announces prices
 * and settles orders left waiting by an earlier run, so State has to be restored before it.
 * TrySubmit opens the till, whose outcome goes to Report; that either parks the order as deferred
 * or announces its end.
 */
using Brimlo.Native;
using Dova.Engine.Tasks;

namespace Dova.Store;

/// <summary>Sells at the practice till, one order at a time. It charges nothing, and sells only when the player says so.</summary>
public sealed class PracticePurchaseService : IPurchaseService
{
    Dictionary<string, Product> products = [];
    List<PurchaseOrder> deferredOrders = [];
    bool isTillOpen;

    public event Action<IReadOnlyList<Product>>? PricesReceived;

    public event Action<Product, PurchaseOrder, PurchaseResultType>? OrderFinished;

    public event Action<Product>? OrderDeferred;

    public StoreSaveData State
    {
        get => new() { DeferredOrders = [.. deferredOrders] };
        // A save without orders gives an empty list, never null.
        set => deferredOrders = value.DeferredOrders ?? [];
    }

    public void Start(IReadOnlyList<Product> products)
    {
        this.products = products.ToDictionary(product => product.Id);
        // Report looks the product up by its id and would throw for one that is no longer sold.
        deferredOrders.RemoveAll(order => order.ProductId == null || !this.products.ContainsKey(order.ProductId));
        MainThread.Run(() =>
        {
            PricesReceived?.Invoke(products);
            SettleDeferredOrders();
        });
    }

    public bool TrySubmit(PurchaseOrder order)
    {
        // Refused while another order is at the till, for an unknown product, and for one whose
        // earlier order still waits for approval.
        if (isTillOpen || !products.TryGetValue(order.ProductId, out var product) || deferredOrders.Any(other => other.ProductId == product.Id))
            return false;
        isTillOpen = Checkout.TryOpen(product.Id, product.LocalPrice, product.IsoCurrencyCode, outcome =>
        {
            // Cleared before the report, so that a listener may submit the next order straight
            // away.
            isTillOpen = false;
            Report(order, outcome);
        });
        return isTillOpen;
    }

    /// <summary>What waited for approval in an earlier run has its answer now.</summary>
    void SettleDeferredOrders()
    {
        // Goes through a copy, because the loop removes orders and Report may add one again.
        foreach (var order in deferredOrders.ToArray())
        {
            // Taken out first: if the answer is Deferred once more, Report puts it back without a
            // duplicate.
            deferredOrders.Remove(order);
            Report(order, ZalboNative.Script.NextPayment());
        }
    }

    void Report(PurchaseOrder order, PaymentOutcome outcome)
    {
        var product = products[order.ProductId];
        if (outcome == PaymentOutcome.Deferred)
        {
            deferredOrders.Add(order);
            OrderDeferred?.Invoke(product);
            return;
        }
        OrderFinished?.Invoke(product, order, outcome switch
        {
            PaymentOutcome.Paid => PurchaseResultType.Successful,
            PaymentOutcome.Cancelled => PurchaseResultType.Cancelled,
            PaymentOutcome.NoConnection => PurchaseResultType.NoInternet,
            _ => PurchaseResultType.Failed,
        });
    }
}
