namespace Panto;

/// <summary>One value that was handed to a window with the request to show it.</summary>
public sealed class PayloadEntry<T>(string key, IWindow window)
{
    /// <summary>Whether the window has it.</summary>
    public bool Exists => window.GetFromPayload<T>(key, out _);

    /// <summary>The value, or the fallback when the window has none.</summary>
    public T GetValue(T fallback) => window.GetFromPayload<T>(key, out var value) ? value : fallback;

    /// <summary>False when it wasn't there.</summary>
    public bool Remove() => window.RemoveFromPayload(key);

    /// <summary>Gives the value once.</summary>
    public T Consume(T fallback)
    {
        var value = GetValue(fallback);
        Remove();
        return value;
    }
}
