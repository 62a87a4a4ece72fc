using System.Diagnostics;
using Dova.Engine;

namespace Dova.Play.Measuring;

/// <summary>How long the frames since the last <see cref="Forget"/> have taken, drawing included.</summary>
sealed class FrameTimes
{
    readonly List<double> times = [];
    long start;

    public FrameTimes()
    {
        FrameLoop.Add(FramePhase.Events, () => start = Stopwatch.GetTimestamp(), int.MinValue);
        FrameLoop.Add(FramePhase.Drawing, () => times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds), int.MaxValue);
    }

    public double Longest => times.Max();

    public void Forget() => times.Clear();

    public override string ToString() => string.Join(' ', times.OrderDescending().Take(3).Select(time => $"{time:0}"));
}
