namespace Dova.Analytics;

/// <summary>Shows in the log what the publisher is told.</summary>
static class Logger
{
    public static void Log(string eventName, string? eventData = null) =>
        Engine.Log.Info($"<color=blue>[Analytics]</color> <b>{eventName}</b>.{(eventData == null ? "" : " ")}{eventData}");
}
