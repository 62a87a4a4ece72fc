using Dova.CarPhysics;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Play.Scenarios;

static class Ride
{
    sealed class Script : BaseController;

    public static Report Run(string[] args)
    {
        var report = new Report();
        var which = args.Length > 0 ? args[0] : "straight";
        var scale = args.Length > 1 ? float.Parse(args[1]) : 1;
        var plans = new Dictionary<string, (StretchPlan[] Track, float Speed, float Boost)>
        {
            ["straight"] = ([new() { Length = 600, Width = 21 }], 0, 0),
            ["lane"] = ([new() { Length = 600, Width = 21 }], 29, 0),
            ["bend"] = ([new() { Length = 200 }, new() { Length = 126, Turn = 180, Lean = 35 }, new() { Length = 200 }], 42, 12),
            ["jump"] = ([new() { Length = 200 }, new() { Length = 24, Rise = 2.2f, Slope = 10 }, new() { Length = 25, Rise = 0.3f, Slope = -9, IsGap = true }, new() { Length = 50, Rise = -2.5f }, new() { Length = 200 }], 30, 0),
            ["drop"] = ([new() { Length = 200 }, new() { Length = 25, Rise = -6, IsGap = true }, new() { Length = 300 }], 30, 0),
            ["loop"] = ([new() { Length = 200 }, new() { IsLoop = true }, new() { Length = 300 }], 30, 0),
            ["slope"] = ([new() { Length = 100 }, new() { Length = 100, Rise = 17, Slope = 10 }, new() { Length = 200, Rise = 35, Slope = 10 }, new() { Length = 200, Rise = 0, Slope = -10 }, new() { Length = 200, Rise = -35, Slope = -10 }, new() { Length = 200, Rise = -10 }], 30, 0),
        };
        var (track, speed, boost) = plans[which];
        App.Reset();
        GameLayers.Register();
        SolidRoad.Register();
        CarTemplate.Register();
        Time.TimeScale = scale;
        Time.FixedDeltaTime = 0.02f * scale;
        FreeRide ride = null!;
        Scenes.Register("Ride", () =>
        {
            LevelScene.Build(new LevelPlan { Name = "Test", Track = track, FinishLine = 300 });
            ride = new SceneObject("Ride").AddComponent<FreeRide>();
        });
        Scenes.Load("Ride");
        var driver = new Script();
        var car = ride.Add(driver, 0, 30, speed);
        var body = car.Resolve<CarController>();
        var place = car.Resolve<CarTrackController>();
        body.MaxSpeedBoost = boost;
        var target = 0f;
        var every = which == "lane" ? 0.04f : 0.1f;
        var next = 0.0;
        while (Time.Now < 25 && place.TrackPosition.Z < 560)
        {
            if (which == "lane" && Time.Now > 1)
                target = 5;
            place.UpdateTargetTrackPositionInputs(1, new Vector2(target, 0), Time.FixedDeltaTime);
            FrameLoop.RunFrames(1, 0.02);
            if (Time.Now < next)
                continue;
            next += every;
            var t = body.Transform;
            var up = Vector3.TransformNormal(Vector3.UnitY, place.CurrentTrackPoint.WorldFromSegment);
            var tilt = Angles.Between(t.Up, up);
            Console.WriteLine(FormattableString.Invariant(
                $"{Time.Now:0.00} z {place.TrackPosition.Z:0.0} x {place.TrackPosition.X:0.000} y {place.TrackPosition.Y:0.000} v {body.Speed:0.0} tilt {tilt:0.0} w {body.RigidBody.AngularVelocity.Length():0.00} gr {(body.IsFullyGrounded ? 2 : body.IsGrounded ? 1 : 0)} over {place.IsOverTrack} slope {body.SlopeAngle:0}"));
        }
        return report;
    }
}
