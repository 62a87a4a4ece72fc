/*
 * Keeps one list of waiting sources for each point of the frame. The Add methods take a source
 * from the pool, note when it may end and append it to Waiting; Resume moves those that are due or
 * cancelled to Due and then finishes them. Nothing here locks, so all calls have to come from one
 * thread.
 */
namespace Dova.Engine.Tasks;

/// <summary>
/// The values index Waiting and Due, so a further point needs a further list in both.
/// </summary>
enum WaitPoint { Step, Update, EndOfUpdate, EndOfWork, EndOfFrame }

/// <summary>The tasks that wait for a point of the frame, resumed in the order in which they began to wait.</summary>
static class WaitQueue
{
    static readonly List<WaitSource>[] Waiting = [[], [], [], [], []];
    static readonly List<WaitSource>[] Due = [[], [], [], [], []];
    static readonly Stack<WaitSource> Free = new();

    public static ValueTask Add(WaitPoint point, CancellationToken cancellation, bool isNextFrame = false)
    {
        var source = Take(cancellation);
        // A wait begun in frame 10 with isNextFrame is due from frame 11; with 0 the next Resume
        // of its point ends it, even in the same frame.
        source.FirstFrame = isNextFrame ? Time.FrameCount + 1 : 0;
        Waiting[(int)point].Add(source);
        return new ValueTask(source, source.Version);
    }

    public static ValueTask AddDelay(double seconds, TimeKind kind, CancellationToken cancellation)
    {
        var source = Take(cancellation);
        source.FirstFrame = Time.FrameCount + 1;
        source.Kind = kind;
        // Without a positive time only the frame counts. Otherwise both do: 0.5 seconds begun at
        // 2.0 end at the first update resume of a later frame whose clock shows 2.5 or more.
        source.Deadline = seconds > 0 ? Now(kind) + seconds : double.NegativeInfinity;
        Waiting[(int)WaitPoint.Update].Add(source);
        return new ValueTask(source, source.Version);
    }

    public static ValueTask AddCondition(Func<bool> condition, CancellationToken cancellation)
    {
        var source = Take(cancellation);
        source.FirstFrame = Time.FrameCount + 1;
        source.Condition = condition;
        Waiting[(int)WaitPoint.Update].Add(source);
        return new ValueTask(source, source.Version);
    }

    public static void Resume(WaitPoint point)
    {
        // Collecting is complete before anything is finished, so a wait begun by a resumed task
        // stays in Waiting until a later Resume.
        Collect(point, onlyCancelled: false);
        // Steps may stand still for long; their cancelled waits end with the frame's.
        if (point == WaitPoint.Update)
            Collect(WaitPoint.Step, onlyCancelled: true);
        Finish(Due[(int)point]);
        if (point == WaitPoint.Update)
            Finish(Due[(int)WaitPoint.Step]);
    }

    public static void Reset()
    {
        // The waits are dropped unfinished, so what awaits them doesn't go on.
        foreach (var list in Waiting)
            list.Clear();
        foreach (var list in Due)
            list.Clear();
    }

    internal static void Return(WaitSource source) => Free.Push(source);

    static void Collect(WaitPoint point, bool onlyCancelled)
    {
        var waiting = Waiting[(int)point];
        var due = Due[(int)point];
        var kept = 0;
        // Closes gaps in place and keeps the order: of A, B, C with B due, C moves to index 1 and
        // the tail is cut. Count is read anew because a condition may itself begin a wait, which
        // would otherwise be cut off too.
        for (var i = 0; i < waiting.Count; i++)
        {
            var source = waiting[i];
            if (source.IsCancelled || !onlyCancelled && IsDue(source))
                due.Add(source);
            else
                waiting[kept++] = source;
        }
        waiting.RemoveRange(kept, waiting.Count - kept);
    }

    /// <summary>Once the program has quit, nobody goes on: what he would go on with is gone.</summary>
    static void Finish(List<WaitSource> due)
    {
        for (var i = 0; i < due.Count && !App.HasQuit; i++)
            due[i].Finish();
        due.Clear();
    }

    static bool IsDue(WaitSource source)
    {
        // Tested first, so that a condition isn't called before its first frame.
        if (Time.FrameCount < source.FirstFrame || Now(source.Kind) < source.Deadline)
            return false;
        if (source.Condition == null)
            return true;
        try
        {
            return source.Condition();
        }
        catch (Exception e)
        {
            // The exception is kept for the one who waits; thrown from here, it would break off
            // Collect before the list is trimmed.
            source.Fault = e;
            return true;
        }
    }

    static double Now(TimeKind kind) => kind switch
    {
        TimeKind.Scaled => Time.Now,
        TimeKind.Unscaled => Time.UnscaledNow,
        _ => Time.RealNow,
    };

    static WaitSource Take(CancellationToken cancellation)
    {
        var source = Free.TryPop(out var free) ? free : new WaitSource();
        source.Begin(cancellation);
        return source;
    }
}
