using Dova.Engine;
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
        // An issue in the future would stop the income until then.
        var now = Time.LocalNow;
        LastIssueTime = saveData.TicketIssuing.LastIssueTime < now ? saveData.TicketIssuing.LastIssueTime : now;
        IsActive.Value = saveData.TicketIssuing.IsActive;
    }

    public void Save(ref SaveData saveData) => saveData.TicketIssuing = new() { LastIssueTime = LastIssueTime, IsActive = IsActive.Value };
}
