namespace Brimlo.Internal;

static class ZBUtils
{
    public const string ExceptionEvent = "zb_vantor_exception";

    /// <summary>Logs a fault and tells the publisher.</summary>
    public static void HandleError(string message)
    {
        ZalboDebug.LogError(message);
        ZBBridgeManager.TrackEvent(ExceptionEvent, extra1: message);
    }
}
