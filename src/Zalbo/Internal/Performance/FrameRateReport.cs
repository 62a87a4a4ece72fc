using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>Writes the frame rate into the SDK's log now and then. It sends no event: that would allocate in the middle of a race.</summary>
sealed class FrameRateReport : Component
{
    const float Period = 30;

    FrameTally tally;

    protected override void OnUpdate()
    {
        tally.Add(Time.UnscaledDeltaTime);
        if (tally.Seconds < Period)
            return;
        if (ZalboDebug.IsEnabled)
            ZalboDebug.Log($"[FrameRateReport] {tally.Rate} frames a second, {tally.Spikes} spikes");
        tally = default;
    }
}
