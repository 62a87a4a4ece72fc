using Dova.Core;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Game.Tests;

public sealed class RespawnTests : IDisposable
{
    readonly TestGame game = new(save: TestGame.After(10));

    public void Dispose() => game.Dispose();

    [Fact]
    public void Who_comes_back_out_of_a_drift_stands_on_the_road_and_looks_along_it()
    {
        var ride = new TrialRide(game, plan => plan.Drifts = [new(440, 560)]).From(0, 420);
        Assert.True(ride.Until(() => MathF.Abs(Angles.Wrap(ride.Player.CarController.Root.LocalEulerAngles.Y)) > 12, 4), "no drift");

        ComesBackWell(ride, within: 1, mostAskew: 4);
    }

    [Fact]
    public void Who_wrecks_in_a_steep_bend_comes_back_right_before_it()
    {
        const float Steep = 1270;
        var ride = new TrialRide(game, level: "Ribbon").From(0, Steep);

        ride.Player.CarHealth.Explode(null);
        ComesBackWell(ride, within: 3, mostAskew: 8);

        Assert.InRange(ride.Along, Steep - 25, Steep);
    }

    void ComesBackWell(TrialRide ride, float within, float mostAskew)
    {
        var car = ride.Player.CarController;
        var (trigger, isBack) = (game.Player.Resolve<CarRespawnTrigger>(), false);
        trigger.Respawned += _ => isBack = true;
        if (!ride.IsWrecked)
            trigger.TriggerRespawn();
        Assert.True(ride.Until(() => isBack, within), "not back");

        List<string> seen = [];
        for (var frame = 0; frame < 12; frame++)
        {
            var road = ride.Player.Car.CurrentTrackPoint.WorldFromSegment;
            var (up, ahead) = (Vector3.TransformNormal(Vector3.UnitY, road), Vector3.TransformNormal(Vector3.UnitZ, road));
            PhysicsWorld.Raycast(car.Root.Position + up, -up, 3, LayerMask.OfLayer(GameLayers.Road), out var hit);
            var (askew, height) = (Angles.Between(car.Root.Forward, ahead), hit.Distance - 1 - car.RestHeight);
            if (askew > mostAskew || MathF.Abs(height) > 0.03f)
                seen.Add(FormattableString.Invariant($"frame {frame}: {askew:0.0} degrees, {height:0.00} m"));
            ride.For(TestGame.Frame);
        }
        Assert.Empty(seen);
    }

    [Fact]
    public void The_log_says_why_a_rider_is_set_back_on_the_road()
    {
        var ride = new TrialRide(game, plan => plan.Objects = [TrialRide.Thing("Track/Barrier", 2, 470)]).From(2, 420);
        var told = "";
        Log.Written += line => told += line.Text.StartsWith("[Respawn]") ? line.Text : "";
        foreach (var (reason, place) in new[] { ("wrecked by Racetrack/", 2f), ("in the air beside or below the road", 60) })
        {
            ride.Put(ride.Player, place, 440, 25);
            Assert.True(ride.Until(() => told.Contains(reason), 6), $"{reason}: {told}");
        }
    }
}
