namespace Dova.Engine.Tasks;

public static class TaskExtensions
{
    /// <summary>Lets a task run on by itself: its fault reaches the log, its cancellation does not.</summary>
    public static async void Forget(this Task task, object? owner = null)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            Log.Exception(e, owner);
        }
    }

    /// <inheritdoc cref="Forget(Task, object?)"/>
    public static void Forget(this ValueTask task, object? owner = null)
    {
        if (!task.IsCompletedSuccessfully)
            task.AsTask().Forget(owner);
    }
}
