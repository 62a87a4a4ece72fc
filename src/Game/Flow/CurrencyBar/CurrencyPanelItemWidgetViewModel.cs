/*
 * Connects one currency counter to what happens on a click and on a failed spend. The base class
 * forwards both events to the commands it was given, between OnEnable and OnDisable. The ticket
 * counter adds its limit and a timer, which it works out again whenever the quantity or the
 * issuing changes.
 */
using Dova.Commands;
using Dova.Common;
using Dova.Inventory;
using Dova.Tickets;
using Dova.UI.ItemsWidgets;
using Vell;

namespace Dova.UI;

/// <summary>A counter of the bar, with the way to more of its currency.</summary>
/// <param name="spendFailCommand">What the player is told when he has too little.</param>
public class CurrencyPanelItemWidgetViewModel(
    ItemViewModel item, IObservableVariable<bool> canOpenStore, ICommand openStoreCommand, ICommand? spendFailCommand)
    : ItemWidgetViewModel(item)
{
    public IObservableVariable<bool> CanOpenStore => canOpenStore;

    /// <summary>
    /// Tied to the same condition that shows the plus, so the button and its sign agree.
    /// </summary>
    public ObservableCommand OpenStore { get; } = new(canOpenStore);

    protected override void OnEnable()
    {
        OpenStore.ExecuteRequested += openStoreCommand.Execute;
        SpendFailed.Raised += OnSpendFailed;
    }

    protected override void OnDisable()
    {
        // This makes a new delegate, but one equal to that added in OnEnable, as target and method
        // are the same, so the removal works.
        OpenStore.ExecuteRequested -= openStoreCommand.Execute;
        SpendFailed.Raised -= OnSpendFailed;
    }

    /// <summary>
    /// Without a command nothing more happens here; the view still answers the event by itself.
    /// </summary>
    void OnSpendFailed() => spendFailCommand?.Execute();
}

/// <summary>Tickets aren't sold: they come with time.</summary>
public sealed class CurrencyPanelTicketItemWidgetViewModel(
    ItemViewModel item, IObservableVariable<bool> canOpenStore, ICommand openStoreCommand, TicketIssuingSystem issuing)
    : CurrencyPanelItemWidgetViewModel(item, canOpenStore, openStoreCommand, null)
{
    readonly Subscriptions subscriptions = new();

    /// <summary>
    /// Read once, when the widget is made.
    /// </summary>
    public ObservableVariable<int> MaxQuantity { get; } = new(issuing.MaxTicketsLimit);

    public ObservableVariable<bool> IsTimerAvailable { get; } = new();

    public IObservableVariable<TimeSpan> TimeLeft => issuing.TimeTillNextIssue;

    protected override void OnEnable()
    {
        base.OnEnable();
        subscriptions.On(issuing.IsActive, UpdateTimer);
        subscriptions.On(Quantity, UpdateTimer);
        // Changes made while the widget was disabled weren't heard, so the state is worked out
        // once at the start.
        UpdateTimer();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        subscriptions.Release();
    }

    /// <summary>
    /// With 3 of 5 tickets the timer shows if issuing is active; with 5 of 5, or more, it doesn't.
    /// </summary>
    void UpdateTimer() => IsTimerAvailable.Value = Quantity.Value < MaxQuantity.Value && issuing.IsActive.Value;
}
