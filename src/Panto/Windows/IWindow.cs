using System.Diagnostics.CodeAnalysis;
using Vell;

namespace Panto;

/// <summary>Whether a window opens at once or waits while another is open.</summary>
public enum WindowPriority { ForceForeground, Enqueue }

/// <summary>A screen or a pop-up. One window at a time is the current one.</summary>
public interface IWindow : IView
{
    /// <summary>Leaves when a screen opens over it.</summary>
    bool HideOnForegroundLost { get; }

    /// <summary>Opens over the current window, with a shadow between.</summary>
    bool IsPopup { get; }

    /// <summary>A touch beside the pop-up closes it. Switch it off where somebody awaits an answer.</summary>
    bool CloseOnShadowClick { get; }

    /// <summary>Counts when a request to show the window names none.</summary>
    WindowPriority WindowPriority { get; }

    /// <summary>The layer that tells it of its focus; null for none.</summary>
    void SetLayer(WindowLayer? layer);

    /// <summary>For a request to show the window that brings none.</summary>
    IViewModel GetNewViewModel();

    /// <summary>The values that the request hands over; shared, not copied.</summary>
    void SetPayload(Dictionary<string, object?>? payload);

    /// <summary>False without such a key; a value of another type is an exception.</summary>
    bool GetFromPayload<T>(string key, [MaybeNullWhen(false)] out T value);

    /// <summary>False when there was no such key.</summary>
    bool RemoveFromPayload(string key);
}
