/*
 * Holds what a toast's row displays. UpdateToast runs once when the toast is added and again at
 * each change, and the counting kinds draw their number from those calls. Pick-ups count the calls
 * themselves, tricks compare the toast's State.
 */
using Vell;

namespace Dova.UI.Toasts;

public class ToastWidgetViewModel : ViewModel
{
    public ObservableVariable<string> Message { get; } = new();

    /// <summary>Off, it fades.</summary>
    public ObservableVariable<bool> Show { get; } = new(true);

    public virtual void UpdateToast(Toast toast) => Message.Value = toast.Message;
}

public sealed class HitToastWidgetViewModel : ToastWidgetViewModel;

/// <summary>A toast that counts how often the same thing has happened.</summary>
public abstract class CountingToastWidgetViewModel : ToastWidgetViewModel
{
    public ObservableVariable<string> MultiplierMessage { get; } = new();

    public ObservableVariable<bool> IsMultiplier { get; } = new(false);

    /// <summary>
    /// The text is set before the flag, so the count never appears with an old number.
    /// </summary>
    protected void ShowCount(int count) => (MultiplierMessage.Value, IsMultiplier.Value) = ($"{count}×", true);
}

public sealed class NitroPadToastWidgetViewModel : CountingToastWidgetViewModel
{
    int updateCounter;

    public override void UpdateToast(Toast toast)
    {
        base.UpdateToast(toast);
        if (++updateCounter > 1)
            ShowCount(updateCounter);
    }
}

/// <summary>Counts up only when the next trick begins: a success by itself promises no other.</summary>
public sealed class TrickToastWidgetViewModel(ObservableEvent stateChanged) : CountingToastWidgetViewModel
{
    int state, previousState;

    public override void UpdateToast(Toast toast)
    {
        base.UpdateToast(toast);
        // A first success takes State from 0 to 1 and only raises the event. The next update, from
        // the following trick, finds 1 against 0 and shows "2×". Further updates change nothing
        // until State rises again.
        if (toast.State != state)
        {
            state = toast.State;
            stateChanged.Raise();
        }
        else if (state != previousState)
        {
            previousState = state;
            ShowCount(state + 1);
        }
    }
}
