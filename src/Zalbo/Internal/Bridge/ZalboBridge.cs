using Brimlo.Native;

namespace Brimlo.Internal;

/// <summary>Calls methods of the native side by name.</summary>
static class ZalboBridge
{
    static ZalboNative? native;

    internal static ZalboNative Native => native ??= new ZalboNative();

    public static object? Call(string method, object?[] arguments) => Native.Call(method, arguments);

    /// <summary>Ends the native side; nothing more comes from it.</summary>
    internal static void Close()
    {
        native?.Dispose();
        native = null;
    }
}
