using Dova.Engine;

namespace Dova.Analytics;

public struct FunnelStep
{
    /// <summary>What happens, an underscore, and the number of the level in which it does.</summary>
    public string? EventId;
    public string? StepName;
}

public sealed class AnalyticsConfig : Asset
{
    /// <summary>A new player's way, in order.</summary>
    public FunnelStep[] FunnelSteps = [];
}
