/*
 * Keeps the last issue time beside a flag for being active.
 */
namespace Dova.Tickets;

public struct TicketIssuingSaveData
{
    public DateTime LastIssueTime;
    public bool IsActive;
}
