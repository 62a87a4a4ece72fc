/*
 * Checks the cache that finds the nearest sample of a track for a point in the world, along with
 * the distance to the next jump. Each test assembles a small track from Arc curves, wraps it in a
 * TrackCache and queries that directly, without a scene. Curves follow each other in the order in
 * which they are given.
 */
using Dova.Engine;
using Dova.Tracks;
using Weftline;

namespace Dova.Game.Tests;

public sealed class TrackCacheTests
{
    public TrackCacheTests() => App.Reset();

    static Racetrack CreateTrack(params ReadOnlySpan<Action<RacetrackCurve>> curves)
    {
        var track = new SceneObject("Track", active: false).AddComponent<Racetrack>();
        foreach (var curve in curves)
            new SceneObject("Curve", track.Owner).AddComponent(curve);
        return track;
    }

    /// <summary>
    /// Pitch is the angle reached at the end, so a loop counts -90, -180, -270, -360. Heading is a
    /// change: two curves of 180 close a circle.
    /// </summary>
    static Action<RacetrackCurve> Arc(float length, float pitch = 0, float heading = 0, float bank = 0, bool isEmpty = false) => curve =>
    {
        curve.Length = length;
        curve.Angles = new Vector3(pitch, heading, bank);
        curve.IsEmpty = isEmpty;
    };

    static TrackCache CreateCache(Racetrack track) => new(track, new TrackCacheNearestPointQuadTreeSearcher());

    /// <summary>A loop whose exit passes 23 m beside its entry, behind a banked S-bend.</summary>
    static Racetrack CreateRollerCoaster() => CreateTrack(
        Arc(40), Arc(60, heading: 60, bank: 25), Arc(60, heading: -60, bank: -25), Arc(20), Arc(20, heading: 22),
        Arc(39.25f, -90, -22), Arc(39.25f, -180, -22), Arc(39.25f, -270, 22), Arc(39.25f, -360, 22), Arc(20, -360, -22), Arc(50, -360));

    [Fact]
    public void There_and_back_again_leads_to_the_same_place()
    {
        var track = CreateRollerCoaster();
        var cache = CreateCache(track);
        for (var x = -5f; x <= 5; x += 2.5f)
            for (var z = 0f; z < track.RacetrackLength - 1; z += 0.3f)
            {
                var there = new Vector3(x, 0.5f, z);
                var world = cache.CalcWorldPos(there, out _, out _);

                // Passing the known place lets the search choose between the loop's entry and exit
                // where they run close together.
                Assert.True(cache.TryGetNearest(world, there, out var nearest));
                Assert.True(Matrix4x4.Invert(nearest.WorldFromSegment, out var segmentFromWorld));
                var back = Vector3.Transform(world, segmentFromWorld);
                Assert.InRange(MathF.Abs(back.X - x), 0, 0.03f);
                Assert.InRange(MathF.Abs(back.Y - 0.5f), 0, 0.03f);
                // Only a sample is returned, not the exact place, so the distance may be off by a
                // quarter of a metre.
                Assert.InRange(MathF.Abs(nearest.Z - z), 0, 0.251f);
            }
    }

    [Theory]
    [InlineData(30, 10)]
    [InlineData(40, 0)]
    [InlineData(79.5f, 0)]
    [InlineData(90, 50.25f)]
    public void Every_sample_knows_the_next_jump(float z, float distance)
    {
        // Road up to 40 m, a gap up to 80 and road up to 100. Inside the gap the distance is 0.
        // Behind it the count goes on past the end: from 90 m, 10 to the end and 40 from the
        // start, plus a quarter metre.
        var cache = CreateCache(CreateTrack(Arc(40), Arc(40, isEmpty: true), Arc(20)));

        Assert.True(cache.TryGetNearest(new Vector3(0, 0, z), out var nearest));

        Assert.Equal((z, distance), (nearest.Z, nearest.DistanceToJump));
    }

    [Fact]
    public void Without_a_gap_no_jump_ever_comes()
    {
        CreateCache(CreateTrack(Arc(40))).TryGetNearest(Vector3.Zero, out var nearest);

        Assert.Equal(float.PositiveInfinity, nearest.DistanceToJump);
    }

    [Theory]
    [InlineData(20, true)]
    [InlineData(51, false)]
    public void Points_far_from_the_track_are_not_on_it(float height, bool isFound)
    {
        var cache = CreateCache(CreateTrack(Arc(40)));

        Assert.Equal(isFound, cache.TryGetNearest(new Vector3(0, height, 10), out var nearest));
        // When nothing is found, the result keeps its default with Z at 0.
        Assert.Equal(isFound ? 10 : 0, nearest.Z);
    }

    [Fact]
    public void Where_roads_cross_a_known_distance_decides()
    {
        // A full circle that comes back to its start.
        var cache = CreateCache(CreateTrack(Arc(100, heading: 180), Arc(100, heading: 180)));

        // The point lies near both 0 and 200 m, and the hint of 199 picks the end.
        cache.TryGetNearest(new Vector3(0, 0, 0.2f), new Vector3(0, 0, 199), out var nearest);

        Assert.InRange(nearest.Z, 198, 200.5f);
    }
}
