namespace Dova.Analytics;

/// <summary>Calls that the analytics service doesn't take yet.</summary>
static class PendingAnalytics
{
    extension(RaceTransitionTracker tracker)
    {
        public string? FlowId => null;

        public bool IsCurrent(string? flowId) => false;
    }

    public static void TrackRewardedOffer(this AnalyticsService analytics, string placement, string extra) { }
}
