/*
 * Rides a mounted bike over test courses and measures what the rig shows: the gap under the tyres,
 * the lean, the rider's float and the way of his hips in a wreck. Mount has to come first, since
 * it fills the fields that Pose, Ride and GapBelow read. Ride then steers and runs frames, and the
 * tests take their samples between them.
 */
using Dova.Art.Bikes;
using Dova.Art.Riders;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Riding;

namespace Dova.Game.Tests;

public sealed class BikeRigTests : IDisposable
{
    /// <summary>Out of step with the physics, as a real screen is.</summary>
    const float Frame = 1 / 144f;

    TestBike car = null!;
    BikeView bike = null!;
    RiderView rider = null!;
    VehicleRig rig = null!;

    BikePose Pose => rig.GetFeature<BikePose>()!;

    public void Dispose() => App.Reset();

    [Theory]
    [InlineData("straight")]
    [InlineData("banked bend")]
    [InlineData("jump")]
    [InlineData("loop")]
    public void Tyres_touch_the_road_and_never_sink_into_it(string name)
    {
        var course = Course.All.Single(course => course.Name == name);
        Mount(course);
        // Deepest can only fall from 0 and highest only rise. Without road below, GapBelow gives
        // infinity, which Math.Min passes over but highest has to filter out.
        var (deepest, highest, sinceAir) = (0f, 0f, 0f);
        while (car.Along < course.To)
        {
            Ride(0, Frame);
            // Starts over in each frame that isn't fully grounded, so about the first seven frames
            // after a landing are left out of highest.
            sinceAir = car.Body.IsFullyGrounded ? sinceAir + Frame : 0;
            var (front, rear) = (GapBelow(BikeBone.FrontWheel), GapBelow(BikeBone.RearWheel));
            deepest = Math.Min(deepest, Math.Min(front, rear));
            // The front wheel may be up in a wheelie.
            if (sinceAir > 0.05f && float.IsFinite(rear))
                highest = Math.Max(highest, rear);
        }

        Assert.InRange(deepest, -0.025f, 0);
        Assert.InRange(highest, 0, 0.025f);
    }

    [Fact]
    public void A_change_of_lanes_leans_the_bike_a_little_and_a_bend_much()
    {
        Assert.InRange(LargestLean(Course.Lanes, across: 6, seconds: 2), 12, 25);
        Assert.InRange(LargestLean(Course.Bend, across: 0, seconds: 5), 30, 45);

        // Mounts a new bike in each call, so the two courses don't affect one another. Only
        // positive values of Lean can raise the result.
        float LargestLean(Course course, float across, float seconds)
        {
            Mount(course);
            var largest = 0f;
            for (var time = 0f; time < seconds; time += Frame)
            {
                Ride(across, Frame);
                largest = Math.Max(largest, Pose.Lean);
            }
            return largest;
        }
    }

    [Fact]
    public void In_a_jump_the_rider_floats_and_is_back_on_the_pegs_for_the_landing()
    {
        Mount(Course.Jump);
        // The float at landing starts at 1, outside the range asked for below, so the check passes
        // only if the handler has set it.
        var (landings, highest, floatingAtLanding) = (new List<float>(), 0f, 1f);
        Pose.TouchedDown += force =>
        {
            landings.Add(force);
            floatingAtLanding = rider.Float;
        };
        while (car.Along < Course.Jump.To)
        {
            Ride(0, Frame);
            highest = Math.Max(highest, rider.Float);
        }

        Assert.InRange(highest, 0.9f, 1);
        Assert.InRange(Assert.Single(landings), 0.5f, 1);
        Assert.InRange(floatingAtLanding, 0, 0.1f);
    }

    [Fact]
    public void A_wreck_throws_the_rider_onto_the_road_and_recovering_seats_him_again()
    {
        Mount(Course.Lanes);
        Ride(0, 1);
        var (health, hips) = (car.Scope.Resolve<CarHealth>(), rig.CharacterTarget);
        var seated = hips.Position;
        health.Explode(null);
        for (var time = 0f; time < 2; time += Frame)
        {
            var last = hips.Position;
            FrameLoop.RunFrames(1, Frame);
            // At 144 frames a second 0.15 m a frame is 21.6 m/s, so a leap of the hips from the
            // saddle to the road would show.
            Assert.InRange(Vector3.Distance(last, hips.Position), 0, 0.15f);
        }
        Assert.InRange(hips.Position.Z - seated.Z, 5, 20);
        Assert.InRange(seated.Y - hips.Position.Y, 0.7f, 0.95f);

        health.Recover();
        FrameLoop.RunFrames(1, Frame);
        // Measured in local space, because the bike itself isn't where it was when the ride began.
        Assert.InRange(Vector3.Distance(hips.LocalPosition, BikeLayout.Saddle), 0, 0.3f);
    }

    void Mount(Course course)
    {
        car = TestBike.On(course);
        var racer = new SceneObject("Racer");
        // The rider's view needs the bike's, and the rig is mounted on a racer that already has
        // both.
        bike = racer.AddComponent<BikeView>(view => view.Bones = BikeView.CreateBones(racer));
        rider = racer.AddComponent<RiderView>(view => (view.Bike, view.Bones) = (bike, Skeleton.CreateBones(racer)));
        rig = BikeRig.Mount(car.Scope, racer);
        FrameLoop.RunFrames(1, TestBike.Step);
    }

    void Ride(float across, float seconds)
    {
        // Ride(0, Frame) runs exactly one frame. The input is the distance to the wanted place,
        // cut to full lock: 6 m away gives 1, 0.3 m away gives 0.3.
        for (var time = 0f; time < seconds; time += Frame)
        {
            car.Track.UpdateInputs(1, new Vector2(Math.Clamp(across - car.Track.TargetTrackPosition.X, -1, 1), 0), Frame);
            FrameLoop.RunFrames(1, Frame);
        }
    }

    /// <summary>From the lowest point of a tyre, which is a ring of round rubber, to the road.</summary>
    float GapBelow(BikeBone bone)
    {
        const float Rubber = 0.08f;
        var wheel = bike.Bones[(int)bone];
        if (!PhysicsWorld.Raycast(wheel.Position, -car.Body.Root.Up, 3, LayerMask.OfLayer(GameLayers.Road), out var road))
            return float.PositiveInfinity;
        // The length of the road's normal within the plane of the wheel is 1 for an upright wheel
        // and 0 for one lying flat. The middle of the rubber ring reaches down by its radius times
        // that, and the rubber adds its own 0.08 in each direction. Upright, the whole wheel
        // radius is taken off the height of the hub; lying flat, just 0.08; at a lean of 60
        // degrees, half the ring's radius and 0.08.
        var upright = Vectors.ProjectOnPlane(road.Normal, wheel.Right).Length();
        return Vector3.Dot(wheel.Position - road.Point, road.Normal) - (BikeLayout.WheelRadius - Rubber) * upright - Rubber;
    }
}
