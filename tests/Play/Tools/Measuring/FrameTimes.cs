using System.Diagnostics;
using System.Runtime.InteropServices;
using Dova.Engine;

namespace Dova.Play.Measuring;

/// <summary>How long the frames since the last <see cref="Forget"/> have taken, drawing included.</summary>
sealed class FrameTimes
{
    readonly List<(double Time, double Work, float Place)> frames = [];
    long start;
    double workBefore;

    public FrameTimes()
    {
        FrameLoop.Add(FramePhase.Events, () => (start, workBefore) = (Stopwatch.GetTimestamp(), MainThreadWork()), int.MinValue);
        FrameLoop.Add(FramePhase.Drawing, () =>
            frames.Add((Stopwatch.GetElapsedTime(start).TotalMilliseconds, MainThreadWork() - workBefore, Place())), int.MaxValue);
    }

    /// <summary>Tells where each frame was, in metres.</summary>
    public Func<float> Place { get; set; } = () => 0;

    public double Longest => frames.Max(frame => frame.Time);

    /// <summary>The most milliseconds that the main thread itself worked on a frame. Other programs hardly change it.</summary>
    public double MostWork => frames.Max(frame => frame.Work);

    public double FramesASecond => 1000 / frames.Average(frame => frame.Time);

    public string Busiest => string.Join(", ", frames.OrderByDescending(frame => frame.Work).Take(3).Select(frame => $"{frame.Work:0} at {frame.Place:0} m"));

    public void Forget() => frames.Clear();

    public override string ToString() => string.Join(' ', frames.OrderByDescending(frame => frame.Time).Take(3).Select(frame => $"{frame.Time:0}"));

    static double MainThreadWork()
    {
        // As in time.h.
        const int ThreadClock = 3;

        if (!OperatingSystem.IsLinux())
            return Stopwatch.GetElapsedTime(0).TotalMilliseconds;
        clock_gettime(ThreadClock, out var time);
        return time.Seconds * 1e3 + time.Nanoseconds * 1e-6;
    }

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out ClockTime time);

    struct ClockTime
    {
        public long Seconds, Nanoseconds;
    }
}
