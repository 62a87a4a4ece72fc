namespace Dova.Store;

public struct StoreSaveData
{
    /// <summary>Purchases for real money that wait for somebody's approval.</summary>
    public List<PurchaseOrder>? DeferredOrders;
}

public record struct PurchaseOrder(string ProductId, string? Placement, PurchaseActionType ActionType);
