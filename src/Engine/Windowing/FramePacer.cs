using System.Diagnostics;

namespace Dova.Engine.Windowing;

/// <summary>Holds frames back that would come faster than the game asks for, unless a hand clock sets the pace.</summary>
sealed class FramePacer
{
    long next;

    public void Wait(int targetRate)
    {
        if (targetRate <= 0 || Time.Clock is ManualClock)
            return;
        var now = Stopwatch.GetTimestamp();
        var length = Stopwatch.Frequency / targetRate;
        // After a late frame the rhythm starts anew instead of rushing to catch up.
        next = Math.Max(next + length, now - length);
        var wait = (next - now) / (double)Stopwatch.Frequency;
        if (wait > 0)
            Thread.Sleep(TimeSpan.FromSeconds(wait));
    }
}
