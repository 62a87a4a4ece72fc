/*
 * Keeps the currency bar in step with the window in front. A change of window and the unlocking of
 * challenges both lead to ShowFor, which asks the window for its counters, writes them as flags
 * into the shared view model and then shows or hides the panel. Initialize and Dispose must stay a
 * pair, or the handlers would outlive this object.
 */
using Dova.Challenge;
using Dova.Engine.Injection;
using Panto;

namespace Dova.UI;

/// <summary>Shows the counters that the window in front wants.</summary>
public sealed class CurrencyPanelController(UIFrame uiFrame, CurrencyPanelViewModel bar, ChallengesDataManager challenges)
    : IInitializable, IDisposable
{
    public void Initialize()
    {
        uiFrame.CurrentWindowChanged += OnWindowChanged;
        challenges.IsUnlocked.Changed += OnChallengesUnlocked;
    }

    public void Dispose()
    {
        uiFrame.CurrentWindowChanged -= OnWindowChanged;
        challenges.IsUnlocked.Changed -= OnChallengesUnlocked;
    }

    void OnWindowChanged(IWindow? oldWindow, IWindow? newWindow, bool fromBack) => ShowFor(newWindow);

    /// <summary>
    /// The tickets depend on this, and the window in front may stay the same while it changes.
    /// </summary>
    void OnChallengesUnlocked(bool isUnlocked) => ShowFor(uiFrame.CurrentWindow);

    void ShowFor(IWindow? window)
    {
        if (window == null)
            return;
        // Three answers are possible: a window that isn't an ICountersWindow counts as None and
        // hides the bar, null leaves the bar as it is, and anything else sets it anew.
        var wanted = window is ICountersWindow counted ? counted.WantedCounters : Counters.None;
        if (wanted is not { } counters)
            return;
        if (counters == Counters.None)
        {
            uiFrame.HidePanel<CurrencyPanel>().Execute();
            return;
        }
        // The flags are written before the panel is shown, so it doesn't appear with the counters
        // of the window before.
        bar.ShowSoftCurrency.Value = counters.HasFlag(Counters.Coins);
        bar.ShowHardCurrency.Value = counters.HasFlag(Counters.Gems);
        // Even a window that asks for tickets gets none until challenges are unlocked.
        bar.ShowTickets.Value = counters.HasFlag(Counters.Tickets) && challenges.IsUnlocked.Value;
        bar.ShowStars.Value = counters.HasFlag(Counters.Stars);
        bar.IsStoreAvailable.Value = counters.HasFlag(Counters.Store);
        uiFrame.ShowPanel<CurrencyPanel>().WithViewModel(bar).Execute();
    }
}
