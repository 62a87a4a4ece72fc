using Dova.Engine;

namespace Brimlo.Native;

/// <summary>
/// Makes calls on a thread of its own when their time has come, one after another. On a clock that is turned by hand it follows
/// that clock, and each frame waits until everything due has been done: such a run is the same every time.
/// </summary>
sealed class CallbackThread : IDisposable
{
    /// <summary>It writes files, too, and a disk may hang.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    readonly PriorityQueue<Action, (double Due, long Order)> waiting = new();
    readonly Thread thread;
    long order;
    bool isBusy;
    bool isFrameWaiting;
    bool isEnding;

    public CallbackThread()
    {
        thread = new Thread(Work) { IsBackground = true, Name = "Publisher" };
        thread.Start();
        FrameLoop.Add(FramePhase.Events, WaitForDue);
    }

    bool IsAnythingDue => waiting.TryPeek(out _, out var first) && first.Due <= Time.RealNow;

    public void Run(double delay, Action call)
    {
        lock (waiting)
        {
            waiting.Enqueue(call, (Time.RealNow + delay, order++));
            Monitor.PulseAll(waiting);
        }
    }

    public void Dispose()
    {
        FrameLoop.Remove(FramePhase.Events, WaitForDue);
        lock (waiting)
        {
            isEnding = true;
            Monitor.PulseAll(waiting);
        }
        thread.Join(Patience);
    }

    void WaitForDue()
    {
        if (Time.Clock is not ManualClock)
            return;
        lock (waiting)
        {
            isFrameWaiting = true;
            while (isBusy || IsAnythingDue)
            {
                Monitor.PulseAll(waiting);
                Monitor.Wait(waiting);
            }
            isFrameWaiting = false;
        }
    }

    void Work()
    {
        while (Next() is { } call)
        {
            try
            {
                call();
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
            lock (waiting)
            {
                isBusy = false;
                Monitor.PulseAll(waiting);
            }
        }
    }

    /// <summary>Waits for the next call that is due; null at the end.</summary>
    Action? Next()
    {
        lock (waiting)
        {
            while (!isEnding)
            {
                if (IsAnythingDue && (isFrameWaiting || Time.Clock is not ManualClock))
                {
                    isBusy = true;
                    return waiting.Dequeue();
                }
                if (Time.Clock is ManualClock || !waiting.TryPeek(out _, out var first))
                    Monitor.Wait(waiting);
                else
                    Monitor.Wait(waiting, TimeSpan.FromSeconds(Math.Max(0.001, first.Due - Time.RealNow)));
            }
            return null;
        }
    }
}
