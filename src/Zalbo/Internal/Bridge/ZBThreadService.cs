using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>Runs calls on the main thread and reports what they throw: a fault of the SDK never reaches the game.</summary>
static class ZBThreadService
{
    static bool isReporting;

    public static void RunOnMainThread(Action action) => ZBMainThreadDispatcher.Post(() =>
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Report($"[RunOnMainThread] error: {e.Message}, stacktrace: {e.StackTrace}");
        }
    });

    public static T? RunOnMainThreadWithResult<T>(Func<T?> function)
    {
        try
        {
            return ZBMainThreadDispatcher.Send(function);
        }
        catch (Exception e)
        {
            Report($"[RunOnMainThreadWithResult] exception: {e}");
            return default;
        }
    }

    static void Report(string message)
    {
        Log.Error($"[ZBThreadService]{message}");
        if (isReporting) // the report itself has failed
            return;
        isReporting = true;
        ZBBridgeManager.TrackEvent(ZBUtils.ExceptionEvent, extra1: message);
        isReporting = false;
    }
}
