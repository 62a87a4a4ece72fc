using System.Diagnostics;
using System.Runtime.InteropServices;
using Dova.Engine;

namespace Dova.Play.Measuring;

/// <summary>How long the frames since the last <see cref="Forget"/> have taken, drawing included.</summary>
sealed class FrameTimes
{
    readonly List<(double Time, double Work, string Place)> frames = [];
    long start;
    double workBefore;

    public FrameTimes()
    {
        FrameLoop.Add(FramePhase.Events, () => (start, workBefore) = (Stopwatch.GetTimestamp(), MainThreadWork()), int.MinValue);
        FrameLoop.Add(FramePhase.Drawing, () =>
            frames.Add((Stopwatch.GetElapsedTime(start).TotalMilliseconds, MainThreadWork() - workBefore, Place())), int.MaxValue);
    }

    /// <summary>Tells where each frame was.</summary>
    public Func<string> Place { get; set; } = () => "";

    public double Longest => frames.Max(frame => frame.Time);

    /// <summary>The most milliseconds that the main thread itself worked on a frame. Other programs hardly change it.</summary>
    public double MostWork => frames.Max(frame => frame.Work);

    public double FramesASecond => 1000 / frames.Average(frame => frame.Time);

    public string Busiest => string.Join(", ", frames.OrderByDescending(frame => frame.Work).Take(3).Select(frame => $"{frame.Work:0} at {frame.Place}"));

    /// <summary>The longest frames of those places that are meant, one a place.</summary>
    public (double Most, string Text) LongestAt(Func<string, bool> isMeant)
    {
        var places = frames.Where(frame => isMeant(frame.Place)).GroupBy(frame => frame.Place)
            .Select(place => (Name: place.Key, Time: place.Max(frame => frame.Time))).OrderByDescending(place => place.Time).ToArray();
        return (places[0].Time, string.Join(", ", places.Take(4).Select(place => $"{place.Time:0} at {place.Name}")));
    }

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
