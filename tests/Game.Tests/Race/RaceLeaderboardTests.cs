using Dova.Engine;
using Dova.Leaderboard;

namespace Dova.Game.Tests;

public sealed class RaceLeaderboardTests : IDisposable
{
    public void Dispose() => App.Reset();

    /// <summary>Only the leader and the riders around the player are shown in full.</summary>
    [Theory]
    [InlineData(1, "1 2 3 4 - - - -", false)]
    [InlineData(3, "1 2 3 4 - - - -", false)]
    [InlineData(4, "1 - 3 4 5 - - -", true)]
    [InlineData(8, "1 - - - - 6 7 8", true)]
    public void The_list_follows_the_places(int playerPlace, string shown, bool isDivided)
    {
        const int Riders = 8;
        var race = new TestRace(Riders);
        var board = new RaceLeaderboardSystem();
        board.OnRaceInitialized(race.System, race.Cars);
        var player = Assert.IsType<PlayerLeaderboardItemViewModel>(board.Items.Single(item => item is PlayerLeaderboardItemViewModel));
        var (moves, removals) = (0, 0);
        board.Items.ItemMoved += (_, _, _) => moves++;
        board.Items.ItemRemoved += (_, _) => removals++;

        for (var i = 1; i < Riders; i++)
            race.Cars[i].PlaceIndex = i < playerPlace ? i - 1 : i;
        race.Cars[0].PlaceIndex = playerPlace - 1;
        board.Tick();
        Assert.Equal(0, moves);
        board.OnRaceStarted();
        board.Tick();

        Assert.Equal((playerPlace, playerPlace - 1), (player.Place.Value, board.Items.IndexOf(player)));
        Assert.Equal(shown, string.Join(' ', board.Items.Select(item => item.IsCollapsed.Value ? "-" : $"{item.Place.Value}")));
        Assert.Equal((isDivided, 0), (board.IsDividerVisible.Value, removals));
        Assert.Same(board.Items[0], board.Items.Single(item => item.IsLeader.Value));
    }
}
