using Dova.Engine;

namespace Brimlo.Internal;

static class ZBUtils
{
    public const string ExceptionEvent = "zb_vantor_exception";

    /// <summary>Faults are told whether or not the SDK's log is on.</summary>
    public static void LogError(string message) => Log.Error($"[Zalbo Vantor][Error]: {message}");

    /// <summary>Logs a fault and tells the publisher.</summary>
    public static void HandleError(string message)
    {
        LogError(message);
        ZBBridgeManager.TrackEvent(ExceptionEvent, extra1: message);
    }
}
