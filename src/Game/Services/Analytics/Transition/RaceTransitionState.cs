namespace Dova.Analytics;

/// <summary>The way from one finish to the next start, as it is kept through a restart.</summary>
public sealed class RaceTransitionState
{
    public int Version = 1;
    public string? FlowId;
    public int FromLevel;
    public string? Track;
    public int FinishPlace;
    public int Sequence;
    public long StartedAtMs;
    public double ForegroundMs;
    public OrderedDictionary<string, RaceTransitionStep?> OpenSteps = [];
}

public sealed class RaceTransitionStep
{
    public long StartedAtMs;
    public double ForegroundAtStartMs;
}
