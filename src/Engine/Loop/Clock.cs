using System.Diagnostics;

namespace Dova.Engine;

/// <summary>What the frame loop measures time with.</summary>
public interface IClock
{
    /// <summary>Seconds since some fixed moment.</summary>
    double Seconds { get; }
}

/// <summary>The machine's own clock.</summary>
public sealed class SystemClock : IClock
{
    public double Seconds => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
}

/// <summary>A clock that stands still until it is turned by hand: the same run every time, as fast as the machine can.</summary>
public sealed class ManualClock : IClock
{
    long ticks;

    public double Seconds => ticks / (double)TimeSpan.TicksPerSecond;

    /// <summary>Turns the clock on; the next frame takes that long.</summary>
    public void Advance(double seconds) => ticks += (long)Math.Round(seconds * TimeSpan.TicksPerSecond);
}
