using Dova.Core.Cars;
using Dova.Engine.Canvas2D;
using Vell;

namespace Dova.Leaderboard;

/// <summary>One rider in the standings.</summary>
public abstract class LeaderboardItemViewModel(CarIdentityData identity) : ViewModel
{
    /// <summary>1 for the leader.</summary>
    public ObservableVariable<int> Place { get; } = new();

    public IObservableVariable<string> Name { get; } = identity.Name;

    public IObservableVariable<Sprite> Avatar { get; } = identity.Avatar;

    public ObservableVariable<bool> IsLeader { get; } = new(false);

    /// <summary>Too far from the player to matter now.</summary>
    public ObservableVariable<bool> IsCollapsed { get; } = new(false);
}

public sealed class PlayerLeaderboardItemViewModel(CarIdentityData identity) : LeaderboardItemViewModel(identity);

public sealed class BotLeaderboardItemViewModel(CarIdentityData identity) : LeaderboardItemViewModel(identity);
