/*
 * Runs a loop, started by the constructor and ended by Dispose, that checks once a second whether
 * a free ticket is due. The time of the last ticket and the on/off flag live in the data manager,
 * so they are saved with the game, while the loop itself holds no state. While the flag is off,
 * neither the tickets nor TimeTillNextIssue change.
 */
using Dova.Analytics;
using Dova.Common;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.Engine.Tasks;
using Dova.Inventory;
using Vell;

namespace Dova.Tickets;

/// <summary>Gives one free ticket an interval while the player has few. Time away from the game is worth one at most.</summary>
public sealed class TicketIssuingSystem : IDisposable
{
    const float UpdateRate = 1;

    readonly InventoryStorage inventoryStorage;
    readonly TicketIssuingDataManager ticketIssuingDataManager;
    readonly TicketIssuingConfig config;
    readonly CancellationTokenSource cts = new();

    public TicketIssuingSystem(InventoryStorage inventoryStorage, TicketIssuingDataManager dataManager, TicketIssuingConfig config)
    {
        (this.inventoryStorage, ticketIssuingDataManager, this.config) = (inventoryStorage, dataManager, config);
        IssuingRate = config.TicketIssuingRate;
        // Comes last because an async method runs at once up to its first wait, and the first
        // check already reads IssuingRate.
        IssueTicket(UpdateRate, cts.Token).Forget(this);
    }

    public int MaxTicketsLimit => config.MaxTicketsLimit;
    public TimeSpan IssuingRate { get; }
    public IObservableVariable<bool> IsActive => ticketIssuingDataManager.IsActive;

    /// <summary>Negative while a ticket is overdue.</summary>
    public ObservableVariable<TimeSpan> TimeTillNextIssue { get; } = new();

    public void Dispose() => cts.SafeCancelAndDispose();

    async Task IssueTicket(float delay, CancellationToken cancellationToken)
    {
        while (!cancellationToken.IsCancellationRequested)
        {
            if (IsActive.Value)
                IssueWhenDue();
            await Wait.Seconds(delay, cancellationToken);
        }
    }

    void IssueWhenDue()
    {
        var now = Time.LocalNow;
        // An issue in the future would stop the income until then.
        ticketIssuingDataManager.LastIssueTime = CalendarWait.Within(TimeSpan.Zero, ticketIssuingDataManager.LastIssueTime);
        var held = inventoryStorage.QuantityOf(ItemType.TicketCurrency);
        // At the limit the issue time stays put, so once the player spends a ticket, an overdue
        // one comes with the next check.
        if (held < MaxTicketsLimit && ticketIssuingDataManager.LastIssueTime + IssuingRate <= now)
        {
            inventoryStorage.Add(ItemType.TicketCurrency, 1, ContentChangeSource.RegularTimer);
            // Counted from now, not from the due time: with a rate of 20 minutes, three hours away
            // bring one ticket and not nine.
            ticketIssuingDataManager.LastIssueTime = now;
        }
        TimeTillNextIssue.Value = ticketIssuingDataManager.LastIssueTime + IssuingRate - now;
    }
}
