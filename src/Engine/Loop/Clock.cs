using System.Diagnostics;

namespace Dova.Engine;

/// <summary>What the frame loop measures time with.</summary>
public interface IClock
{
    /// <summary>Seconds since some fixed moment.</summary>
    double Seconds { get; }

    /// <summary>The date and the time of day. People can set it, so it may jump either way.</summary>
    DateTime UtcNow { get; }
}

/// <summary>The machine's own clock.</summary>
public sealed class SystemClock : IClock
{
    public double Seconds => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    public DateTime UtcNow => DateTime.UtcNow;
}

/// <summary>A clock that stands still until it is turned by hand: the same run every time, as fast as the machine can.</summary>
public sealed class ManualClock : IClock
{
    long ticks;
    DateTime start = new DateTime(2030, 6, 3, 12, 0, 0, DateTimeKind.Local).ToUniversalTime();

    public double Seconds => ticks / (double)TimeSpan.TicksPerSecond;

    /// <summary>Runs with the clock, from noon of a fixed day. Setting it takes no time of a frame.</summary>
    public DateTime UtcNow
    {
        get => start.AddTicks(ticks);
        set => start = value.AddTicks(-ticks);
    }

    /// <summary>Turns the clock on; the next frame takes that long.</summary>
    public void Advance(double seconds) => ticks += (long)Math.Round(seconds * TimeSpan.TicksPerSecond);
}
