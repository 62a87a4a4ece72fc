/*
 * Backs a value task with a reusable object. Begin makes it pending, Finish settles the status and
 * runs the stored continuation, and GetResult reports the outcome and hands the object back to
 * WaitQueue. Awaiters pass a token that must equal Version.
 */
using System.Runtime.ExceptionServices;
using System.Threading.Tasks.Sources;

namespace Dova.Engine.Tasks;

/// <summary>One wait, used again after its task has gone on.</summary>
sealed class WaitSource : IValueTaskSource
{
    CancellationToken cancellation;
    Action<object?>? continuation;
    object? state;
    ValueTaskSourceStatus status;

    public short Version { get; private set; }
    public long FirstFrame { get; set; }
    public double Deadline { get; set; }
    public TimeKind Kind { get; set; }
    public Func<bool>? Condition { get; set; }
    public Exception? Fault { get; set; }
    public bool IsCancelled => cancellation.IsCancellationRequested;

    /// <summary>
    /// Leaves Condition and Fault alone, since GetResult has already cleared them.
    /// </summary>
    public void Begin(CancellationToken token)
    {
        cancellation = token;
        status = ValueTaskSourceStatus.Pending;
        FirstFrame = 0;
        Deadline = double.NegativeInfinity;
        Kind = TimeKind.Scaled;
    }

    public void Finish()
    {
        // Cancellation wins over a fault when both are present.
        status = IsCancelled ? ValueTaskSourceStatus.Canceled
            : Fault != null ? ValueTaskSourceStatus.Faulted
            : ValueTaskSourceStatus.Succeeded;
        var call = continuation;
        var callState = state;
        // Cleared before the call, because the continuation may reach GetResult and free this
        // source for a new wait, whose continuation would otherwise be wiped.
        continuation = null;
        state = null;
        try
        {
            call?.Invoke(callState);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    public void GetResult(short token)
    {
        Check(token);
        if (status == ValueTaskSourceStatus.Pending)
            throw new InvalidOperationException("A wait is awaited, not blocked on.");
        // Copied first, as the source may be reused once it is returned.
        var result = status;
        var cause = cancellation;
        var fault = Fault;
        (cancellation, Condition, Fault) = (default, null, null); // a free source must keep no level in memory
        // Raised before the return, so that a second await with the old token fails in Check.
        Version++;
        WaitQueue.Return(this);
        if (result == ValueTaskSourceStatus.Canceled)
            throw new OperationCanceledException(cause);
        if (fault != null)
            ExceptionDispatchInfo.Throw(fault);
    }

    public ValueTaskSourceStatus GetStatus(short token)
    {
        Check(token);
        return status;
    }

    public void OnCompleted(Action<object?> next, object? nextState, short token, ValueTaskSourceOnCompletedFlags flags)
    {
        Check(token);
        // Finish has already run and won't call again, so the continuation runs here at once.
        if (status != ValueTaskSourceStatus.Pending)
        {
            next(nextState);
            return;
        }
        continuation = next;
        state = nextState;
    }

    void Check(short token)
    {
        if (token != Version)
            throw new InvalidOperationException("A wait can be awaited only once.");
    }
}
