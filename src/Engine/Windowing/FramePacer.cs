using System.Diagnostics;

namespace Dova.Engine.Windowing;

/// <summary>Holds frames back that would come faster than the game asks for, or than a screen without vertical sync can show.</summary>
sealed class FramePacer
{
    const int RateWithoutSync = 120;

    long next;

    public void Wait(int targetRate, bool screenPaces)
    {
        if (screenPaces)
            return;
        var rate = targetRate > 0 ? targetRate : RateWithoutSync;
        var now = Stopwatch.GetTimestamp();
        var length = Stopwatch.Frequency / rate;
        // After a late frame the rhythm starts anew instead of rushing to catch up.
        next = Math.Max(next + length, now - length);
        var wait = (next - now) / (double)Stopwatch.Frequency;
        if (wait > 0)
            Thread.Sleep(TimeSpan.FromSeconds(wait));
    }
}
