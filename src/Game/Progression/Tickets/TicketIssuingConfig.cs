using Dova.Common.TimeSpanExtensions;
using Dova.Engine;

namespace Dova.Tickets;

public sealed class TicketIssuingConfig : Asset
{
    /// <summary>No ticket is issued while the player holds this many.</summary>
    public int MaxTicketsLimit = 3;
    public TimeSpanData TicketIssuingRate = new(0, 0, 20, 0);
}
