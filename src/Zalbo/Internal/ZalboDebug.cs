using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>The SDK's own log, silent until the remote configuration switches it on.</summary>
static class ZalboDebug
{
    static ZalboDebug() => App.Resetting += () => IsEnabled = false;

    public static bool IsEnabled { get; set; }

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
}
