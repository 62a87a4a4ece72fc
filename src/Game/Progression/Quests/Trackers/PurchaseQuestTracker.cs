/*
 * Listens to the store from construction until Dispose and fires once for each purchase that
 * passes the test in OnFinished.
 */
using Dova.Store;

namespace Dova.Quests;

/// <summary>Counts what is bought for real money.</summary>
public sealed class PurchaseQuestTracker : BaseQuestTracker, IDisposable
{
    readonly StoreManager store;

    public PurchaseQuestTracker(StoreManager store) : base(QuestType.Purchase)
    {
        this.store = store;
        store.PurchaseFinished += OnFinished;
    }

    public void Dispose() => store.PurchaseFinished -= OnFinished;

    void OnFinished(StoreItemDefinition item, bool isBought, PurchaseMetadata? purchase)
    {
        // A failed purchase, one without metadata and one in another currency don't count.
        if (isBought && purchase is { Currency: PriceCurrency.Real })
            FireEvent();
    }
}
