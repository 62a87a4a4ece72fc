/*
 * Makes a widget for each toast and keeps it twice: by toast, to find it again, and in the list
 * that the panel draws. AddToast and RemoveToast must change both together. Updating or hiding a
 * toast that isn't known does nothing.
 */
using Vell;

namespace Dova.UI.Toasts;

public sealed class ToastPanelViewModel : ViewModel
{
    readonly Dictionary<Toast, ToastWidgetViewModel> toastWidgets = [];

    /// <summary>Newest first.</summary>
    public ObservableCollection<ToastWidgetViewModel> ToastsWidgets { get; } = [];

    /// <summary>A rival was knocked off, or a trick has succeeded.</summary>
    public ObservableEvent HitToastShowed { get; } = new();

    public void AddToast(Toast toast)
    {
        var widget = toast.Type switch
        {
            ToastType.Default => new ToastWidgetViewModel(),
            ToastType.NitroPad => new NitroPadToastWidgetViewModel(),
            ToastType.Hit => new HitToastWidgetViewModel(),
            ToastType.Trick => new TrickToastWidgetViewModel(HitToastShowed),
            _ => throw new ArgumentOutOfRangeException(nameof(toast), toast.Type, "There is no such kind of toast."),
        };
        // Fills in the message before the row appears. For a pick-up this is update number one,
        // which shows no count.
        widget.UpdateToast(toast);
        toastWidgets[toast] = widget;
        ToastsWidgets.Insert(0, widget);
        // A trick's widget raises the same event itself, once its State changes.
        if (toast.Type == ToastType.Hit)
            HitToastShowed.Raise();
    }

    public void UpdateToast(Toast toast) => toastWidgets.GetValueOrDefault(toast)?.UpdateToast(toast);

    public void HideToast(Toast toast) => toastWidgets.GetValueOrDefault(toast)?.Show.Value = false;

    public void RemoveToast(Toast toast)
    {
        if (toastWidgets.Remove(toast, out var widget))
            ToastsWidgets.Remove(widget);
    }
}
