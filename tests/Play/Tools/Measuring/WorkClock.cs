using System.Diagnostics;

namespace Dova.Play.Measuring;

/// <summary>
/// How long the main thread has worked. The wall clock also counts what other programs take, and the processor's time what other
/// threads do, so the smaller of the two is closer.
/// </summary>
readonly struct WorkClock()
{
    readonly long wall = Stopwatch.GetTimestamp();
    readonly TimeSpan processor = Environment.CpuUsage.TotalTime;

    public double Seconds => Math.Min(Stopwatch.GetElapsedTime(wall).TotalSeconds, (Environment.CpuUsage.TotalTime - processor).TotalSeconds);
}
