/*
 * Checks a lock that several holders share and others wait for without blocking a thread. Handles
 * from Lock are completed on success and disposed in either case, and the waiting task finishes
 * when the last one lets go. The last test covers the helper that cancels and disposes a token
 * source.
 */
using Dova.Common;

namespace Dova.Game.Tests;

public sealed class AsyncOperationLockerTests
{
    readonly AsyncOperationLocker locker = new();

    [Fact]
    public void Is_free_until_somebody_holds_it()
    {
        Assert.True(locker.WaitUnlockAsync().IsCompletedSuccessfully);

        using var first = locker.Lock();
        using var second = locker.Lock();
        var unlocked = locker.WaitUnlockAsync();
        first.Complete();
        // Disposed here and again by the using declaration. Neither may count as a failure or
        // release the second holder's share.
        first.Dispose();
        Assert.False(unlocked.IsCompleted);

        second.Complete();
        Assert.True(unlocked.IsCompletedSuccessfully);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void One_failure_cancels_those_who_wait_until_the_next_cycle(bool firstFails)
    {
        var first = locker.Lock();
        var second = locker.Lock();
        var unlocked = locker.WaitUnlockAsync();
        // Disposal without Complete counts as a failure. The two cases put it first and last, and
        // in both the waiting task stays open until the second handle is released.
        Release(first, !firstFails);
        Assert.False(unlocked.IsCompleted);
        Release(second, firstFails);
        Assert.True(unlocked.IsCanceled);
        // The failure outlasts its holders: a new wait is cancelled too, until the next Lock
        // begins a fresh cycle.
        Assert.True(locker.WaitUnlockAsync().IsCanceled);

        using var next = locker.Lock();
        var afterwards = locker.WaitUnlockAsync();
        next.Complete();
        Assert.True(afterwards.IsCompletedSuccessfully);

        static void Release(AsyncOperationLocker.LockHandle handle, bool succeeded)
        {
            if (succeeded)
                handle.Complete();
            handle.Dispose();
        }
    }

    [Fact]
    public void Sources_are_cancelled_in_any_state()
    {
        ((CancellationTokenSource?)null).SafeCancelAndDispose();
        var source = new CancellationTokenSource();
        // Taken before the disposal, because asking a disposed source for its token throws.
        var token = source.Token;
        source.SafeCancelAndDispose();
        source.SafeCancelAndDispose();
        Assert.True(token.IsCancellationRequested);

        var disposed = new CancellationTokenSource();
        disposed.Dispose();
        disposed.SafeCancelAndDispose();
    }
}
