namespace Brimlo.Internal;

/// <summary>The way to the native side of the platform that the game runs on.</summary>
abstract class ZalboBridge
{
    public static ZalboBridge Instance { get; } = new ZalboBridgeAndroid();

    /// <summary>Calls a method of the native side by name; its faults are the caller's.</summary>
    public abstract object? Call(string method, params object?[] arguments);

    public abstract void SetCallback(ZalboBridgeCallbacks listener);

    public abstract bool IsAppInstalled(string packageName);

    /// <summary>Ends the native side; nothing more comes from it.</summary>
    public abstract void Close();
}
