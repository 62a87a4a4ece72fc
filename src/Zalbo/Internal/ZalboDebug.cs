using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>The SDK's own log, silent until the remote configuration switches it on.</summary>
static class ZalboDebug
{
    static ZalboDebug() => App.Resetting += () => IsEnabled = AreLogsDisabled = false;

    public static bool IsEnabled { get => field && !AreLogsDisabled; set; }

    /// <summary>Keeps it silent whatever the remote configuration says.</summary>
    public static bool AreLogsDisabled { get; set; }

    public static void Log(string message)
    {
        if (IsEnabled)
            Dova.Engine.Log.Info($"[Zalbo Vantor]: {message}");
    }

    public static void LogWarning(string message)
    {
        if (IsEnabled)
            Dova.Engine.Log.Warning($"[Zalbo Vantor]: {message}");
    }

    /// <summary>Faults are told whether or not the log is on.</summary>
    public static void LogError(string message) => Dova.Engine.Log.Error($"[Zalbo Vantor][Error]: {message}");
}
