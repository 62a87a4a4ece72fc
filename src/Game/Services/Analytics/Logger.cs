namespace Dova.Analytics;

/// <summary>Shows in the log what the publisher is told.</summary>
static class Logger
{
    /// <param name="data">In parts, for long ones aren't to be put together twice.</param>
    public static void Log(string eventName, params ReadOnlySpan<string> data) =>
        Engine.Log.Info(string.Concat(["<color=blue>[Analytics]</color> <b>", eventName, "</b>.", data.IsEmpty ? "" : " ", .. data]));
}
