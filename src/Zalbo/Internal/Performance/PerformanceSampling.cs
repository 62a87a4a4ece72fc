using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>Counts the frames of each level and tells the publisher of those that ran slowly or stuttered. A limit of 0 is none.</summary>
sealed class PerformanceSampling : Component
{
    FrameTally tally;
    int? level;

    public int MinRate { get; set; }
    public int MinSpikes { get; set; }

    /// <summary>What the game has last said that it shows.</summary>
    public string Screen { get; set; } = "";

    public void StartLevel(int number) => (level, tally) = (number, default);

    public void EndLevel()
    {
        if (level is { } number && tally.Seconds > 0 && (tally.Rate < MinRate || MinSpikes > 0 && tally.Spikes >= MinSpikes))
            ZBBridgeManager.TrackEvent("zb_fps_tag", number, tally.Rate, tally.Spikes, extra1: Screen);
        level = null;
    }

    protected override void OnUpdate()
    {
        if (level != null)
            tally.Add(Time.UnscaledDeltaTime);
    }
}
