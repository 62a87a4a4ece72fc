/*
 * Owns the living toasts and their time, while the view model holds a widget for each. ShowToast
 * adds to both, and Tick counts down, starts the fade at HideTime and removes from both at zero. A
 * caller keeps the toast it got, asks CheckToastIsVisible before changing it, and then calls
 * UpdateToast. Time runs on whatever window is in front, as only the panel is shown and hidden
 * with it.
 */
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Panto;

namespace Dova.UI.Toasts;

/// <summary>Keeps the toasts for their time, and shows them while the race is in front.</summary>
public sealed class ToastPanelController(UIFrame uiFrame, ToastPanelViewModel toastPanelViewModel, ToastConfig toastConfig)
    : IInitializable, ITickable, IDisposable
{
    /// <summary>Seconds in which a toast fades.</summary>
    public const float HideTime = 0.65f;
    const int MaxToastsNumber = 5;

    readonly List<Toast> toasts = [];

    public ToastConfig Config => toastConfig;

    /// <summary>A trick's degrees so far.</summary>
    public CountingText TrickText { get; } = new(degrees => $"{toastConfig.TrickTemplate}: {degrees}");

    /// <summary>The nitro that a drift has brought so far, and what a pad or a bottle brings.</summary>
    public CountingText DriftText { get; } = new(charge => toastConfig.DriftTemplate.With(charge).ToString());
    public CountingText PadText { get; } = new(charge => toastConfig.PadTemplate.With(charge).ToString());
    public CountingText BottleText { get; } = new(charge => toastConfig.CollectibleTemplate.With(charge).ToString());

    public void Initialize() => uiFrame.CurrentWindowChanged += OnWindowChanged;

    public void Dispose() => uiFrame.CurrentWindowChanged -= OnWindowChanged;

    public Toast ShowToast(string message, float duration, ToastType type)
    {
        var toast = new Toast(type, message, duration);
        toasts.Add(toast);
        toastPanelViewModel.AddToast(toast);
        // The fifth toast already pushes out the one with the least time left, among equals the
        // oldest. At -1 it goes in the next Tick without fading. If the shortest is fading anyway,
        // nothing is cut.
        if (toasts.Count >= MaxToastsNumber && toasts.MinBy(other => other.Duration) is { Duration: > HideTime, IsHidden: false } shortest)
            shortest.Duration = -1;
        return toast;
    }

    /// <summary>
    /// A fading toast doesn't count as visible. The list is asked too, since a caller may still
    /// hold a toast that was removed.
    /// </summary>
    public bool CheckToastIsVisible([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] Toast? toast) =>
        toast is { Duration: >= HideTime } && toasts.Contains(toast);

    public void UpdateToast(Toast toast) => toastPanelViewModel.UpdateToast(toast);

    public void Tick()
    {
        // Backwards, so that removing one doesn't shift those still to be visited.
        for (var i = toasts.Count - 1; i >= 0; i--)
        {
            var toast = toasts[i];
            toast.Duration -= Time.DeltaTime;
            if (toast.Duration <= 0)
            {
                toasts.RemoveAt(i);
                toastPanelViewModel.RemoveToast(toast);
            }
            else if (toast.Duration <= HideTime && !toast.IsHidden)
            {
                // Marks the fade as begun, so the widget is told once and not in each frame.
                toast.IsHidden = true;
                toastPanelViewModel.HideToast(toast);
            }
        }
    }

    void OnWindowChanged(IWindow? oldWindow, IWindow? newWindow, bool fromBack)
    {
        // A null window changes nothing, and IsEnabled keeps the panel from being shown or hidden
        // twice.
        if (newWindow is RaceScreen && !toastPanelViewModel.IsEnabled)
            uiFrame.ShowPanel<ToastPanel>().WithViewModel(toastPanelViewModel).ExecuteAsync().Forget(this);
        else if (newWindow is not (null or RaceScreen) && toastPanelViewModel.IsEnabled)
            uiFrame.HidePanel<ToastPanel>().ExecuteAsync().Forget(this);
    }
}
