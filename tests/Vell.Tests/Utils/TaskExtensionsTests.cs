/*
 * Checks that RunAndForget logs a task's failure unless a handler takes it. A completed task logs
 * nothing, the handled fault reaches just the handler, and a late cancellation is logged as
 * TaskCanceledException.
 */
using Dova.Engine;
using Vell.Utils;

namespace Vell.Tests.Utils;

public sealed class TaskExtensionsTests
{
    [Fact]
    public void A_forgotten_task_reports_its_fault()
    {
        App.Reset();
        var errors = new ErrorLog();
        Exception? handed = null;
        var fault = new InvalidOperationException("broken");

        Task.CompletedTask.RunAndForget();
        Task.FromException(fault).RunAndForget();
        Task.FromException(fault).RunAndForget(e => handed = e);
        var later = new TaskCompletionSource();
        later.Task.RunAndForget();
        later.SetCanceled();
        // The task cancelled after the call is still awaited; a frame lets its continuation run
        // before the log is read.
        FrameLoop.RunFrame();

        Assert.Same(fault, handed);
        Assert.Equal([typeof(InvalidOperationException), typeof(TaskCanceledException)], errors.Entries.Select(e => e.Exception!.GetType()));
    }
}
