/*
 * Builds small scenes in code and checks the objects laid along a race track: the search for the
 * next target ahead, triggers that cars drive through, obstacles removed by a level's difficulty,
 * and a barrier that breaks. The scene lives in global state, so a test first clears it with
 * App.Reset or lets TestRace set up the track, and Dispose clears it again at the end. Nothing
 * moves by itself: a test steps the system under test and the frame loop by hand, then reads the
 * result from the scene.
 */
using Dova.Core.Gameplay.Obstacles;
using Dova.Core.Levels;
using Dova.Engine;
using Weftline;

namespace Dova.Game.Tests;

public sealed class TrackObjectTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case and disposes it even after a failed assertion, so
    /// no scene leaks into the next test.
    /// </summary>
    public void Dispose() => App.Reset();

    /// <summary>
    /// Only the nearest place ahead counts. From 100 that is the collectible at 150, so the search
    /// for a booster fails instead of going on to 200. Of two targets at 200 the one closer
    /// sideways wins: x = 0 picks 1 over -4, x = -3 picks -4. A failed search gives the zero
    /// vector.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true, 100, 2)]
    [InlineData(100, 0, false, 0, 0)]
    [InlineData(150, 0, true, 200, 1)]
    [InlineData(150, -3, true, 200, -4)]
    [InlineData(200, 0, false, 0, 0)]
    public void Rivals_find_what_lies_next_ahead(float z, float x, bool isFound, float targetZ, float targetX)
    {
        App.Reset();
        var track = new SceneObject("Track").AddComponent<Racetrack>();
        Add(2, 100, LocatorTargetFlags.SpeedBooster);
        Add(0, 150, LocatorTargetFlags.Collectible);
        Add(-4, 200, LocatorTargetFlags.SpeedBooster);
        Add(1, 200, LocatorTargetFlags.SpeedBooster);
        var locator = new BinarySearchRacetrackLocator(track);

        Assert.Equal(isFound, locator.TryLocate(new Vector3(x, 0, z), LocatorTargetFlags.SpeedBooster, out var place, out _));
        Assert.Equal(new Vector3(targetX, 0, targetZ), place);

        // Only the locator target is added here; the code relies on a RacetrackRelative being
        // there with it, whose X runs across the track and Z along it.
        void Add(float across, float along, LocatorTargetFlags flags)
        {
            var target = new SceneObject("Target", track.Owner).AddComponent<RacetrackRelativeLocatorTarget>(t => t.LocatorFlags = flags);
            target.GetComponent<RacetrackRelative>()!.position = new Vector3(across, 0, along);
        }
    }

    /// <summary>
    /// The trigger stands at 100 and both cars move together. On 90, 100, 110, 95, 105 it is passed
    /// forward twice, and the step back to 95 reports nothing. Cars that start on 100 and only fall
    /// behind it never fire it.
    /// </summary>
    [Theory]
    [InlineData(true, false, new[] { 90f, 100, 110, 95, 105 }, new[] { 0, 0 })]
    [InlineData(true, true, new[] { 90f, 100, 110, 95, 105 }, new[] { 0 })]
    [InlineData(false, false, new[] { 90f, 110 }, new[] { 0, 1 })]
    [InlineData(false, false, new[] { 100f, 90, 95 }, new int[0])]
    public void Triggers_fire_for_cars_that_pass_them_forward(bool isPlayerOnly, bool isOnce, float[] places, int[] fired)
    {
        var race = new TestRace(riders: 2);
        var trigger = new SceneObject("Trigger", Racetrack.Instance!.Owner).AddComponent<RacetrackTrigger>(t =>
            (t.checkPlayerCarOnly, t.onlyOnce) = (isPlayerOnly, isOnce));
        trigger.GetComponent<RacetrackRelative>()!.position.Z = 100;
        var passed = new List<int>();
        trigger.TriggerEntered += car => passed.Add(car.Index);
        var system = new RacetrackTriggerSystem([race.Car(0), race.Car(1)], Racetrack.Instance);
        // The first place is set before Initialize and skipped by the loop, so it is the starting
        // point and not a move.
        race.Frame(places[0], places[0]);
        system.Initialize();

        foreach (var place in places[1..])
        {
            race.Frame(place, place);
            system.Tick();
            FrameLoop.RunFrames(1, 0.02);
        }

        Assert.Equal(fired, passed);
    }

    [Theory]
    [InlineData(LevelConfig.AllObstacles, new[] { 1, 2, 3 })]
    [InlineData(2, new[] { 1, 2 })]
    [InlineData(0, new int[0])]
    public void Levels_leave_out_what_is_harder_than_they_are(int difficulty, int[] left)
    {
        App.Reset();
        var track = new SceneObject("Track").AddComponent<Racetrack>();
        for (var i = 1; i <= 3; i++)
        {
            var place = new SceneObject("Place", track.Owner);
            place.AddComponent<RacetrackRelative>();
            // The callback captures the loop's shared i, so it has to run inside AddComponent; run
            // after the loop, it would read 4 for all three.
            new SceneObject("Obstacle", place).AddComponent<IndestructibleDeathObstacle>(obstacle => obstacle.Difficulty = i);
        }

        new LevelConfigurationSystem(track, new LevelConfig { ObstacleDifficulty = difficulty }).Initialize();

        Assert.Equal(left, track.Owner.GetComponentsInChildren<IDeathObstacle>().Select(obstacle => obstacle.Difficulty));
        // The holder has to go together with its obstacle, or an empty place would still be found
        // on the track.
        Assert.Equal(left.Length, track.Owner.GetComponentsInChildren<RacetrackRelative>().Count);
    }

    [Fact]
    public void A_broken_thing_flies_to_pieces_that_vanish()
    {
        App.Reset();
        BarrierTemplate.Register();
        var barrier = Templates.Instantiate(Templates.Find(BarrierTemplate.Path)!);
        var whole = barrier.Find("Whole")!;
        var pieces = barrier.Find("Pieces")!;
        Assert.True(whole.IsActive);
        Assert.False(pieces.IsActive);

        // The second vector points along +Z, and the pieces must then fly the same way at more
        // than 8.
        barrier.GetComponent<DestructibleFracturedDeathObstacle>()!.Destruct(new Vector3(0, 0.5f, -1), new Vector3(0, 0, 30));
        FrameLoop.RunFrames(2, 0.02);

        Assert.False(whole.IsActive);
        var bodies = pieces.GetComponentsInChildren<Engine.Physics.RigidBody>();
        Assert.True(bodies.Count > 10 && bodies.TrueForAll(body => body.Velocity.Z > 8), "Pieces lie still.");
        // 330 frames of 1/30 s make 11 seconds, after which no body may be left among the pieces.
        FrameLoop.RunFrames(11 * 30, 1 / 30.0);
        Assert.Empty(pieces.GetComponentsInChildren<Engine.Physics.RigidBody>());
    }
}
