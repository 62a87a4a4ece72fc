using Dova.Engine;

namespace Vell.Utils;

/// <summary>Helpers for tasks that nobody waits for.</summary>
public static class TaskExtensions
{
    /// <summary>Lets the task run on by itself. Its fault, a cancellation too, goes to the handler or else to the log.</summary>
    public static async void RunAndForget(this Task task, Action<Exception>? onException = null)
    {
        try
        {
            await task;
        }
        catch (Exception e)
        {
            if (onException != null)
                onException(e);
            else
                Log.Exception(e);
        }
    }
}
