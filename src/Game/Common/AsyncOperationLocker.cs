namespace Dova.Common;

/// <summary>
/// Counts long operations. Any number may run at once; others wait for the moment when none runs any more, and are cancelled
/// when one of them failed.
/// </summary>
public class AsyncOperationLocker
{
    readonly Lock syncRoot = new();
    TaskCompletionSource<bool> unlockTaskSource = CreateCompletedSource();
    int pendingOperations;
    bool hasFailedOperation;

    /// <summary>Takes a hold. Dispose the handle on every way out, after <see cref="LockHandle.Complete"/> on the good one.</summary>
    public LockHandle Lock()
    {
        lock (syncRoot)
        {
            if (pendingOperations++ == 0)
            {
                unlockTaskSource = CreateSource();
                hasFailedOperation = false;
            }
        }
        return new LockHandle(this);
    }

    /// <summary>Done when nothing holds the locker; cancelled when an operation since it was last free has failed.</summary>
    public Task WaitUnlockAsync()
    {
        lock (syncRoot)
            return unlockTaskSource.Task;
    }

    void Unlock(bool succeeded)
    {
        TaskCompletionSource<bool> finished;
        bool hasFailed;
        lock (syncRoot)
        {
            hasFailedOperation |= !succeeded;
            if (--pendingOperations > 0)
                return;
            finished = unlockTaskSource;
            hasFailed = hasFailedOperation;
        }
        // Outside the lock: whoever waits goes on inside this call.
        if (hasFailed)
            finished.SetCanceled();
        else
            finished.SetResult(true);
    }

    static TaskCompletionSource<bool> CreateSource() => new();

    static TaskCompletionSource<bool> CreateCompletedSource()
    {
        var source = CreateSource();
        source.SetResult(true);
        return source;
    }

    /// <summary>One hold. Only its first release counts.</summary>
    public sealed class LockHandle(AsyncOperationLocker locker) : IDisposable
    {
        AsyncOperationLocker? locker = locker;

        /// <summary>Releases the hold as succeeded.</summary>
        public void Complete() => Interlocked.Exchange(ref locker, null)?.Unlock(true);

        /// <summary>Releases the hold as failed.</summary>
        public void Dispose() => Interlocked.Exchange(ref locker, null)?.Unlock(false);
    }
}
