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

    WindowPriority WindowPriority { get; }

    void SetLayer(WindowLayer? layer);

    IViewModel GetNewViewModel();

    void SetPayload(Dictionary<string, object?>? payload);

    bool GetFromPayload<T>(string key, [MaybeNullWhen(false)] out T value);

    bool RemoveFromPayload(string key);
}
