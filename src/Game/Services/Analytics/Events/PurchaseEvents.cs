/*
 * Follows an in-app purchase from offer through attempt to result. AnalyticsService.Send passes
 * both enums as numbers, so their numeric values are part of what is reported.
 */
using Dova.Store;

namespace Dova.Analytics;

public readonly record struct IapOfferAnalyticsEvent(string Product, string Source, PurchaseActionType ActionType) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "iap_offer";
}

public readonly record struct IapAttemptAnalyticsEvent(string Product, string Source, PurchaseActionType ActionType) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "iap_attempt";
}

public readonly record struct IapResultAnalyticsEvent(
    string Product,
    string Source,
    PurchaseActionType ActionType,
    PurchaseResultType Result) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "iap_result";
}
