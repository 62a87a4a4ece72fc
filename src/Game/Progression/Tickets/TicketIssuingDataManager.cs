/*
 * Carries the time of the last free ticket and the on/off flag between the save data and
 * TicketIssuingSystem, which reads both and moves the time on with each ticket.
 */
using Dova.Persistence;
using Vell;

namespace Dova.Tickets;

/// <summary>Whether free tickets come, and when the last one came.</summary>
public sealed class TicketIssuingDataManager : ISavable
{
    public DateTime LastIssueTime { get; set; }
    public ObservableVariable<bool> IsActive { get; } = new();

    public void Load(SaveData saveData)
    {
        LastIssueTime = saveData.TicketIssuing.LastIssueTime;
        IsActive.Value = saveData.TicketIssuing.IsActive;
    }

    public void Save(ref SaveData saveData) => saveData.TicketIssuing = new() { LastIssueTime = LastIssueTime, IsActive = IsActive.Value };
}
