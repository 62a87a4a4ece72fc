/*
 * Tests what the rivals' obstacle sensor reports on straight and bent road, for standing and
 * moving things. Each test calls Look, which builds a track, lays one obstacle on it, runs a frame
 * and asks the sensor from a rider's line at Start. The answer is a place in road coordinates, X
 * across and Z along, or null when nothing is in the way.
 */
using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Engine.Splines;
using Dova.Riding;
using Dova.SplineExtensions;
using Dova.Tracks;
using Weftline;

namespace Dova.Game.Tests;

public sealed class ObstaclesSensorTests : IDisposable
{
    const float Start = 100, Ahead = 35;

    public void Dispose() => App.Reset();

    [Theory]
    [InlineData(0, 1.7f, -1)]
    [InlineData(0, -1.7f, 1)]
    [InlineData(70, -1.7f, 0.5f)]
    [InlineData(-70, 1.7f, -0.5f)]
    public void A_thing_is_where_its_middle_is_on_the_road_there(float turn, float across, float ridersLine)
    {
        var found = Look(turn, across, speed: 0, ridersLine);

        Assert.Equal(across, found!.Value.X, 0.2f);
        // The bend begins at Start, so a thing 35 further on is inside it. Its place must come in
        // coordinates of the road there and not along the rider's straight line of sight.
        Assert.Equal(Start + Ahead, found.Value.Z, 3f);
    }

    [Theory]
    [InlineData(-5, 5, 0, true)]
    [InlineData(0, 5, 0, false)]
    [InlineData(0, 5, 5, true)]
    public void What_swings_across_is_seen_where_it_will_be(float across, float speed, float ridersLine, bool isInTheWay)
    {
        var found = Look(0, across, speed, ridersLine);

        Assert.Equal(isInTheWay, found != null);
        if (isInTheWay)
            Assert.Equal(across + speed * Ahead / 30, found!.Value.X, 0.4f);
    }

    [Theory]
    [InlineData(true, -2, 0, 2)]
    [InlineData(true, 0, -10, 0)]
    [InlineData(false, -2, 0, -2)]
    public void What_moves_is_seen_in_its_whole_length_whichever_way_and_shape_it_has(bool isBox, float across, float along, float ridersLine)
    {
        var found = Look(0, ridersLine, track =>
        {
            var route = new SceneObject("Route", track.Owner).AddComponent<SplineContainer>(added =>
                added.Splines = [new([new(across, 0, along), new(-across, 0, -along)])]);
            route.Transform.Position = track.CalcWorldPos(new Vector3(0, 0, Start + Ahead), out _, out _, out _);
            var mover = TrackProps.Obstacle("Mover");
            mover.SetParent(route.Owner);
            if (isBox)
                mover.AddBox(new Vector3(2, 2, 8));
            else
                mover.AddComponent<SphereCollider>();
            // The route takes 1000 seconds, so after one frame the mover is practically still at
            // its first point, which is what the results are compared with.
            mover.AddComponent<SplineRouteAnimator>(added => (added.Duration, added.Container) = (1000, route));
        });

        Assert.Equal(across, found!.Value.X, 0.1f);
        Assert.Equal(Start + Ahead + along, found.Value.Z, 6f);
    }

    /// <summary>Toward a barrier that moves to the right at this speed.</summary>
    static Vector3? Look(float turn, float across, float speed, float ridersLine) =>
        Look(turn, ridersLine, track =>
        {
            BarrierTemplate.Register();
            var barrier = Templates.Instantiate(Templates.Find(BarrierTemplate.Path)!, track.Owner);
            var place = barrier.GetComponent<RacetrackRelative>()!;
            place.position = new Vector3(across, 0, Start + Ahead);
            place.PositionOnRacetrack();
            // A barrier without speed gets no animator and so counts as a standing thing.
            if (speed == 0)
                return;
            var route = new SceneObject("Route", track.Owner).AddComponent<SplineContainer>(added =>
                added.Splines = [new([Vector3.Zero, Vector3.UnitX * speed * 10])]);
            // The route's points are relative, so it must take the barrier's pose after that has
            // been placed on the road.
            route.Transform.SetPose(barrier.Transform.Position, barrier.Transform.Rotation);
            // The route is ten times the speed long and lasts 10 seconds, which gives just that
            // speed.
            barrier.AddComponent<SplineRouteAnimator>(mover => (mover.Duration, mover.Alignment, mover.Container) = (10, AlignmentMode.None, route));
        });

    static Vector3? Look(float turn, float ridersLine, Action<Racetrack> laid)
    {
        var ride = TestBike.Build([new() { Length = Start }, new() { Length = 80, Turn = turn }, new() { Length = 200 }], laid: laid);
        // One frame runs before the sensor looks, so that what was laid on the track has been
        // updated once.
        FrameLoop.RunFrames(1, 0.02);
        var config = Assets.Require<AIObstacleSensorConfig>("configs/race/AIObstacleSensorConfig");
        var sensor = new SpherescastObstaclesSensor(config, ride.Scope.Resolve<TrackCache>(), Racetrack.Instance!);
        return sensor.Check(new Vector3(ridersLine, 0, Start), out _, out var found) ? found : null;
    }
}
