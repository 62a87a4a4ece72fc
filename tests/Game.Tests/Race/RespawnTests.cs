/*
 * Checks where and how a rider is set back on the road, and what he feels of those who lie on it.
 * Tests bring a TrialRide into trouble by a drift, a wreck, a barrier or a place beside the road,
 * and wait for the respawn with Until, whose limit in seconds keeps a failure from hanging.
 * ComesBackWell is the shared check: it starts a respawn if the rider is not wrecked, waits for
 * the event and then watches the bike for some frames.
 */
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
        // Waits until the bike really stands across its way, since a respawn from a straight ride
        // would prove nothing.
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

        // He may be set back by 25 m at most and never ahead of the wreck, which would spare him
        // the bend.
        Assert.InRange(ride.Along, Steep - 25, Steep);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_rides_into_a_fallen_rider_or_his_bike_knocks_it_aside_and_feels_nothing(bool isBike)
    {
        var ride = new TrialRide(game, rivals: 1).From(0, 90);
        ride.Put(ride.Cars[1], 0, 125, 0);
        ride.For(0.05f);
        ride.Cars[1].CarHealth.Explode(null);
        var fallen = isBike ? ride.Cars[1].CarController.RigidBody : ride.Cars[1].Rigs.ActiveVehicleRig!.ThrownRider!.Bodies[0];
        // Out of the way of the bike that he has lost.
        if (!isBike)
            ride.Cars[1].Car.Transform.Position += Vector3.UnitY * 20;

        // Starting values that the first frame replaces: any distance is below infinity and any
        // movement above 0.
        var (slowest, fastest, nearest, framesBeside) = (ride.Speed, 0f, float.PositiveInfinity, 0);
        // The condition also does the work of each frame: it steers, keeps the extremes and ends
        // the ride once the fallen one is 3 m behind.
        ride.Until(() =>
        {
            // Seen from the player's bike, so Z is how far ahead the body lies and X how far to
            // the side.
            var way = ride.Player.Car.Transform.InverseTransformPoint(fallen.Position);
            // Aims at the body while it is more than 4 m ahead: from x = 1 with the body 0.5 to
            // the side, the line becomes 1.5. Closer in, the last line is kept so that he rides
            // straight into it.
            ride.Line = way.Z > 4 ? ride.Player.Car.TrackPosition.X + way.X : ride.Line;
            (slowest, fastest, nearest) = (Math.Min(slowest, ride.Speed), Math.Max(fastest, fallen.Velocity.Length()), Math.Min(nearest, way.Length()));
            framesBeside += MathF.Abs(way.Z) < 2 ? 1 : 0;
            return way.Z < -3;
        }, 1.9f);

        // The player must keep his speed, while the body has to be flung away at 15 or more.
        Assert.InRange(slowest, 27, 40);
        Assert.InRange(fastest, 15, 40);
        Assert.InRange(nearest, isBike ? 1 : 0, 3);
        if (!isBike)
            Assert.InRange(framesBeside * ride.Frame, 0, 0.35f);
    }

    void ComesBackWell(TrialRide ride, float within, float mostAskew)
    {
        var car = ride.Player.CarController;
        var (trigger, isBack) = (game.Player.Resolve<CarRespawnTrigger>(), false);
        // Listens before the respawn is triggered, so that one which happens at once is not
        // missed.
        trigger.Respawned += _ => isBack = true;
        // A wrecked rider comes back without help; triggering here as well would start a second
        // respawn.
        if (!ride.IsWrecked)
            trigger.TriggerRespawn();
        Assert.True(ride.Until(() => isBack, within), "not back");

        List<string> seen = [];
        for (var frame = 0; frame < 12; frame++)
        {
            // Up and ahead are taken from the road at this point, as the world's axes would be
            // wrong on a slope or in a bend.
            var road = ride.Player.Car.CurrentTrackPoint.WorldFromSegment;
            var (up, ahead) = (Vector3.TransformNormal(Vector3.UnitY, road), Vector3.TransformNormal(Vector3.UnitZ, road));
            PhysicsWorld.Raycast(car.Root.Position + up, -up, 3, LayerMask.OfLayer(GameLayers.Road), out var hit);
            // The ray starts 1 above the root, so that 1 and the rest height are taken off. A hit
            // at 1.52 with a rest height of 0.5 leaves 0.02, which is within the allowed 0.03.
            var (askew, height) = (Angles.Between(car.Root.Forward, ahead), hit.Distance - 1 - car.RestHeight);
            // Bad frames are gathered and not asserted one by one, so a failure lists them all.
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
        // At x = 2 the barrier at 470 lies straight ahead; x = 60 is far off the road. Earlier
        // lines stay in the text, which does no harm as the two reasons differ.
        foreach (var (reason, place) in new[] { ("wrecked by Racetrack/", 2f), ("in the air beside or below the road", 60) })
        {
            ride.Put(ride.Player, place, 440, 25);
            Assert.True(ride.Until(() => told.Contains(reason), 6), $"{reason}: {told}");
        }
    }
}
