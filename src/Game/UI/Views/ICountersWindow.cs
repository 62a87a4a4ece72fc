using Panto;

namespace Dova.UI;

/// <summary>The counters at the top of the screen, and whether they lead to the store.</summary>
[Flags]
public enum Counters { None = 0, Coins = 1, Gems = 2, Tickets = 4, Stars = 8, Store = 16, All = Coins | Gems | Tickets | Stars }

/// <summary>A window with counters above it. All others have none.</summary>
public interface ICountersWindow : IWindow
{
    /// <summary>Null leaves them as they were under the window before.</summary>
    Counters? WantedCounters { get; }
}
