using Vell;

namespace Dova.Leaderboard;

/// <summary>The standings as the race's screen shows them.</summary>
public sealed class LeaderboardViewModel(RaceLeaderboardSystem system) : ViewModel
{
    public IObservableCollection<LeaderboardItemViewModel> LeaderboardItems => system.Items;

    /// <summary>Marks the gap between the leader and the riders around the player.</summary>
    public IObservableVariable<bool> IsDividerVisible => system.IsDividerVisible;
}
