namespace Panto;

/// <summary>One value that was handed to a window with the request to show it.</summary>
public sealed class PayloadEntry<T>(string key, IWindow window)
{
    public bool Exists => window.GetFromPayload<T>(key, out _);

    public T GetValue(T fallback) => window.GetFromPayload<T>(key, out var value) ? value : fallback;

    public bool Remove() => window.RemoveFromPayload(key);

    /// <summary>Gives the value once.</summary>
    public T Consume(T fallback)
    {
        var value = GetValue(fallback);
        Remove();
        return value;
    }
}
