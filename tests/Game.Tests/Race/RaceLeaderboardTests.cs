/*
 * Checks how places reach the player's eye, on a TestRace instead of the whole game. The first
 * test writes ShownPlaceIndex by hand and looks at the order and the collapsed rows of
 * RaceLeaderboardSystem. The second lets ShownPlaces work out that same index from the real
 * places, frame by frame, and checks that it never flickers.
 */
using Dova.Core.Levels;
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

        // The player takes his place and the others close up around it. For place 4, cars 1 to 3
        // get the indices 0 to 2, the player 3, and cars 4 to 7 keep their own, so no index is
        // used twice.
        for (var i = 1; i < Riders; i++)
            race.Cars[i].ShownPlaceIndex = i < playerPlace ? i - 1 : i;
        race.Cars[0].ShownPlaceIndex = playerPlace - 1;
        board.Tick();
        // Before the start a tick leaves the order alone, even though the places have already been
        // changed.
        Assert.Equal(0, moves);
        board.OnRaceStarted();
        board.Tick();

        Assert.Equal((playerPlace, playerPlace - 1), (player.Place.Value, board.Items.IndexOf(player)));
        Assert.Equal(shown, string.Join(' ', board.Items.Select(item => item.IsCollapsed.Value ? "-" : $"{item.Place.Value}")));
        // Rows must be moved and not taken out and put back, so no removal may have been raised.
        Assert.Equal((isDivided, 0), (board.IsDividerVisible.Value, removals));
        Assert.Same(board.Items[0], board.Items.Single(item => item.IsLeader.Value));
    }

    /// <summary>The first and the second are side by side; the third passes both of them.</summary>
    [Fact]
    public void Shown_places_can_be_read_however_close_the_riders_are()
    {
        var race = new TestRace(riders: 3);
        var places = new ShownPlaces();
        places.OnRaceInitialized(race.System, race.Cars);
        race.System.StartRace();
        // Holds when a car last left a place, which is what tells a quick return from a first
        // visit.
        var left = new Dictionary<(int Car, int Place), double>();
        int[] shown = [0, 1, 2];
        for (var frame = 0; frame < 60; frame++)
        {
            FrameLoop.RunFrames(1, 0.02);
            // The first car jumps between 102 and 98 and so swaps with the second in each frame,
            // while the third climbs from 70 to 129 and passes both shortly after frame 30.
            race.Frame(frame % 2 == 0 ? 102 : 98, 100, 70 + frame);
            places.Tick();
            for (var car = 0; car < shown.Length; car++)
            {
                if (race.Cars[car].ShownPlaceIndex is var place && place == shown[car])
                    continue;
                // A car may come back to a place only when Rest has gone by since it left; the
                // thousandth absorbs rounding in the summed frame times.
                Assert.False(left.TryGetValue((car, place), out var since) && Time.Now - since < ShownPlaces.Rest - 0.001);
                left[(car, shown[car])] = Time.Now;
                shown[car] = place;
            }
            // Holding back a change must not give two cars the same place, so the three together
            // stay 0, 1 and 2 in each frame.
            Assert.Equal([0, 1, 2], shown.Order());
        }
        Assert.Equal(0, shown[2]);
        // One frame as long as Rest ends whatever wait is left, after which shown and real places
        // must agree.
        FrameLoop.RunFrames(1, ShownPlaces.Rest);
        race.Frame(100, 105, 110);
        places.Tick();
        Assert.Equal(race.Cars.Select(car => car.PlaceIndex), race.Cars.Select(car => car.ShownPlaceIndex));
    }
}
