namespace Dova.Engine.Tasks;

/// <summary>For tasks that nobody awaits.</summary>
public static class TaskExtensions
{
    /// <summary>Lets a task run on by itself: its fault reaches the log, its cancellation does not.</summary>
    public static void Forget(this Task task, object? owner = null)
    {
        // Most have ended by then, and those in a race mustn't cost anything.
        if (!task.IsCompletedSuccessfully)
            task.ContinueWith(static (ended, owner) => Log.Exception(ended.Exception!.GetBaseException(), owner), owner, CancellationToken.None,
                TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
    }

    /// <inheritdoc cref="Forget(Task, object?)"/>
    public static void Forget(this ValueTask task, object? owner = null)
    {
        if (!task.IsCompletedSuccessfully)
            task.AsTask().Forget(owner);
    }
}
