/*
 * Listens to the store and reports each attempt and result. Attempts and results are sent for real
 * money, while clothes are reported after success in any currency. Both handlers are attached in
 * Initialize and detached in Dispose.
 */
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.Store;

namespace Dova.Analytics;

/// <summary>Reports purchases in real money, and clothes however they were paid for.</summary>
public sealed class StoreAnalyticsTracker(StoreManager storeManager, AnalyticsService analytics) : IInitializable, IDisposable
{
    public void Initialize()
    {
        storeManager.PurchaseFinished += TrackResult;
        storeManager.PurchaseSubmitted += TrackAttempt;
    }

    public void Dispose()
    {
        storeManager.PurchaseFinished -= TrackResult;
        storeManager.PurchaseSubmitted -= TrackAttempt;
    }

    void TrackAttempt(StoreItemDefinition item, string? source)
    {
        // Other currencies take no payment step worth an attempt event; a missing source is sent
        // as empty text.
        if (item.PriceCurrency == PriceCurrency.Real)
            analytics.TrackEvent(new IapAttemptAnalyticsEvent(item.Id, source ?? "", PurchaseActionType.User));
    }

    void TrackResult(StoreItemDefinition item, bool isSuccess, PurchaseMetadata? purchase)
    {
        // Without purchase data there is no currency, price or result to report.
        if (purchase == null)
            return;
        if (purchase.Currency == PriceCurrency.Real)
            analytics.TrackEvent(new IapResultAnalyticsEvent(purchase.Id, purchase.Placement ?? "", purchase.ActionType, purchase.ResultType));
        if (!isSuccess)
            return;
        // One event per piece, each with the price of the whole purchase: two pieces for 100 give
        // two events of 100.
        foreach (var piece in item.Rewards.OfType<WardrobeItemContent>().Select(content => content.Config))
            analytics.TrackEvent(new CustomizationBuyAnalyticsEvent(piece.Type.ToString(), piece.Id, purchase.Currency.ToString(), purchase.Price));
    }
}
