/*
 * Checks how RaceSystem counts laps, progress, places and times, with cars that are set to exact
 * distances. A call of race.Frame places the cars and ticks the system once, so a row of frames is
 * the whole course of a race. The path is 600 m long with its finish line at 300 m, and car 0 is
 * the player. A lap counts only when the checkpoint, which the cases put between 150 and 170 m,
 * was passed before the line.
 */
using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Game.Tests;

public sealed class RaceSystemTests : IDisposable
{
    public void Dispose() => App.Reset();

    /// <summary>Over the end of the path a lap goes on.</summary>
    [Theory]
    [InlineData("the whole lap", new float[] { 30, 170, 290, 310 }, 1, false)]
    [InlineData("past the finish line without the checkpoint", new float[] { 30, 150, 140 }, 0, false)]
    [InlineData("back over the checkpoint", new float[] { 30, 170, 150 }, 0, true)]
    [InlineData("past the end of the path", new float[] { 30, 170, 310, 590, 5, 100 }, 1, false)]
    [InlineData("a second lap", new float[] { 30, 170, 310, 590, 5, 170 }, 1, true)]
    public void Laps_count_by_way_of_the_checkpoint(string way, float[] places, int laps, bool isCheckpointPassed)
    {
        var race = new TestRace(laps: 3);
        race.System.StartRace();

        // Order matters as much as the distances. In 30, 170, 310, 590, 5, 170 the line at 310
        // counts the lap and clears the checkpoint, and the last 170 passes it again for the
        // second lap.
        foreach (var place in places)
            race.Frame(place);

        // The name of the way stands on both sides so that a failure tells which case it was.
        Assert.Equal((way, laps, isCheckpointPassed), (way, race.Cars[0].Laps, race.Cars[0].IsCheckpointPassed));
    }

    /// <summary>From the first lap over the end of the path, and to either side of the lines.</summary>
    [Theory]
    [InlineData(10, 610)]
    [InlineData(200, 800)]
    [InlineData(400, 400)]
    public void Who_is_carried_ahead_is_counted_where_he_comes_down(float position, float progress)
    {
        var race = new TestRace(laps: 3);
        race.System.StartRace();
        race.Frame(100);
        race.Frame(170);
        // The progress handed in is 5 m off on purpose. It only picks the lap, and the position
        // settles the rest: at 10 m a hint of 615 gives 610, one path length plus 10.
        race.System.CountFrom(race.Cars[0], position, progress + 5);
        race.Frame(position);
        Assert.Equal(progress, race.Cars[0].DistanceProgress, 1f);
        Assert.True(race.Cars[0].IsActive);
    }

    [Fact]
    public void Progress_grows_over_laps_and_the_end_of_the_path()
    {
        var race = new TestRace(laps: 2);
        race.System.StartRace();
        race.Frame(100);
        race.Frame(170);
        race.Frame(310);
        Assert.Equal(310, race.Cars[0].DistanceProgress);
        race.Frame(590);
        race.Frame(10);
        Assert.Equal(TestRace.Length + 10, race.Cars[0].DistanceProgress, 1f);
        // Two laps end at 600 + 300 = 900, so at a progress of 610 there are 290 m left.
        Assert.Equal(TestRace.Finish - 10, race.Cars[0].DistanceToFinish, 1f);
        // The delta is the plain difference of positions, 10 - 590, and is not unwrapped at the
        // end of the path, unlike the progress.
        Assert.Equal(-580, race.Cars[0].MoveDelta);

        race.Cars[0].IgnoreNextMoveDelta = true;
        race.Frame(100);
        // Without the flag the step from 10 to 100 would read 90.
        Assert.Equal(0, race.Cars[0].MoveDelta);
    }

    [Fact]
    public void Places_follow_the_grid_then_the_road_then_the_clock()
    {
        var race = new TestRace(riders: 3);
        // Before the start the grid decides, so the third car gains nothing from being furthest
        // ahead.
        race.Frame(30, 40, 50);
        Assert.Equal([0, 1, 2], race.Cars.Select(car => car.PlaceIndex));

        race.System.StartRace();
        race.Frame(200, 180, 210);
        Assert.Equal([1, 2, 0], race.Cars.Select(car => car.PlaceIndex));

        race.Car(0).Resolve<CarHealth>().Explode(null);
        // The wrecked car draws level with the leader, and a tie must not change the order.
        race.Frame(210, 180, 210);
        Assert.Equal([1, 2, 0], race.Cars.Select(car => car.PlaceIndex));

        // Car 1 crosses the line first and keeps the first place, although car 2 is further on a
        // frame later; car 0 has not finished and comes last.
        race.Frame(250, 301, 260);
        race.Frame(290, 310, 330);
        Assert.Equal([2, 0, 1], race.Cars.Select(car => car.PlaceIndex));
    }

    [Fact]
    public void Who_passes_on_the_line_has_won_when_the_finish_is_told()
    {
        var race = new TestRace(riders: 2);
        race.System.StartRace();
        race.Frame(298, 299);
        // Standing exactly on 300 counts as finished. The places must be sorted before the finish
        // is told, or the player would still be reported second.
        race.Frame(300, 299.5f);

        Assert.Equal(0, race.PlayersPlaceAtFinish);
    }

    /// <summary>The second and the third are closer than a hundredth of a second, which is all that clocks show.</summary>
    [Fact]
    public void Who_crosses_the_line_first_within_a_frame_has_the_better_place_and_time()
    {
        var race = new TestRace(riders: 3);
        race.System.StartRace();
        // Takes all three past the checkpoint first, without which the line would not count.
        race.Frame(170, 170, 170);
        race.Frame(299.9f, 299.9f, 299.9f);
        // From 299.9 the line is reached after 0.1/0.118 of the frame by car 1, 0.1/0.104 by car 2
        // and 0.1/0.102 by car 0, so the longest step crosses first.
        race.Frame(300.002f, 300.018f, 300.004f);

        Assert.Equal([2, 0, 1], race.Cars.Select(car => car.PlaceIndex));
        var times = race.Cars.OrderBy(car => car.PlaceIndex).Select(car => car.Time).ToArray();
        // Neighbours are kept a hundredth of a second apart even when they were closer; 0.0099
        // leaves room for float rounding.
        Assert.All(times.Zip(times[1..]), pair => Assert.InRange(pair.Second - pair.First, 0.0099f, 0.02f));
    }

    [Fact]
    public void The_player_ends_the_race_and_the_others_ride_on()
    {
        var race = new TestRace(riders: 3);
        race.System.StartRace();
        race.Frame(170, 170, 170);
        race.Frame(200, 310, 200);
        // Another car's finish must not end the race, only the player's does.
        Assert.True(race.System.IsRaceActive);
        race.Frame(310, 320, 200);
        Assert.False(race.System.IsRaceActive);
        Assert.False(race.Cars[0].IsActive);
        Assert.True(race.Cars[2].IsActive);
        race.Frame(310, 320, 310);
        race.System.FinishRace();

        // After the finish car 2 still reports its own crossing. FinishRace then tells of each car
        // once more in index order, without a second finish event.
        Assert.Equal(["ready", "start", "car 1", "car 0", "finish", "car 2", "car 0", "car 1", "car 2"], race.Events);
    }
}
