using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Splines;
using Dova.Riding;
using Dova.SplineExtensions;
using Dova.Tracks;
using Weftline;

namespace Dova.Game.Tests;

public sealed class ObstaclesSensorTests : IDisposable
{
    public void Dispose() => App.Reset();

    [Theory]
    [InlineData(0, 1.7f, -1, 0)]
    [InlineData(0, -1.7f, 1, 0)]
    [InlineData(70, -1.7f, 0.5f, 0)]
    [InlineData(-70, 1.7f, -0.5f, 0)]
    [InlineData(0, -1, 0, 4)]
    public void A_thing_is_where_its_middle_is_once_a_rider_gets_there(float turn, float across, float ridersLine, float speed)
    {
        const float Start = 100, Ahead = 35;
        var ride = TestBike.Build([new() { Length = Start }, new() { Length = 80, Turn = turn }, new() { Length = 200 }], laid: track =>
        {
            BarrierTemplate.Register();
            var barrier = Templates.Instantiate(Templates.Find(BarrierTemplate.Path)!, track.Owner);
            var place = barrier.GetComponent<RacetrackRelative>()!;
            place.position = new Vector3(across, 0, Start + Ahead);
            place.PositionOnRacetrack();
            if (speed == 0)
                return;
            var (from, way) = (barrier.Transform.Position, barrier.Transform.Right * speed);
            barrier.AddComponent<SplineRouteAnimator>(mover => (mover.Duration, mover.Container) =
                (10, new SceneObject().AddComponent<SplineContainer>(route => route.Splines = [new([from, from + 10 * way])])));
        });
        FrameLoop.RunFrames(1, 0.02);
        var config = Assets.Require<AIObstacleSensorConfig>("configs/race/AIObstacleSensorConfig");
        var sensor = new SpherescastObstaclesSensor(config, ride.Scope.Resolve<TrackCache>());

        Assert.True(sensor.Check(new Vector3(ridersLine, 0, Start), out _, out var found));

        Assert.Equal(across + speed * Ahead / 30, found.X, 0.4f);
        Assert.Equal(Start + Ahead, found.Z, 3f);
    }
}
