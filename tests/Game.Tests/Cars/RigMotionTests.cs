/*
 * Rides a vehicle along test courses and measures whether its visible parts follow the simulated
 * body: tyres on the road, leans, kicks, bounces and road shake. Each test first calls Mount,
 * which builds the ride and fills the two shared fields. Ride then feeds steering to the track and
 * advances the frame loop, and Largest does the same while it samples a figure after every frame.
 * Limits are checked against these samples, or against the state left when the ride stops. Dispose
 * resets the application after a test, because the frame loop is static and would carry its state
 * over.
 */
using Dova.Art.Vehicles;
using Dova.CarPhysics;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Physics;
using Dova.Riding;

namespace Dova.Game.Tests;

public sealed class RigMotionTests : IDisposable
{
    /// <summary>Out of step with the physics, as a real screen is.</summary>
    const float Frame = 1 / 144f;

    /// <summary>
    /// Both fields are null until Mount has run. A second Mount within a test replaces them, so
    /// anything taken from the former rig is stale by then.
    /// </summary>
    TestBike car = null!;
    VehicleRig rig = null!;

    /// <summary>
    /// Crosses three skins with four courses into twelve cases. The course names have to match
    /// Course.Name exactly, since the tests look them up with Single, which throws on no match or
    /// on two.
    /// </summary>
    public static IEnumerable<object[]> WheelsOnCourses =>
        from skin in (string[])["bike_blaze", "skateboard_blaze", "scooter_blaze"]
        from course in (string[])["straight", "banked bend", "jump", "loop"]
        select new object[] { skin, course };

    /// <summary>
    /// Looked up on every use instead of being stored, so it follows the rig when a test mounts
    /// twice.
    /// </summary>
    Animator Clips => rig.GetComponent<Animator>()!;

    public void Dispose() => App.Reset();

    [Theory]
    [MemberData(nameof(WheelsOnCourses))]
    public void Tyres_touch_the_road_and_never_sink_into_it(string skin, string name)
    {
        var course = Course.All.Single(course => course.Name == name);
        Mount(course, skin);
        var view = rig.Owner.GetComponentInChildren<VehicleView>()!;
        // All three start at 0, so deepest records only sinking and highest only floating. A ride
        // that does neither leaves them at 0, which both ranges accept.
        var (deepest, highest, sinceAir) = (0f, 0f, 0f);
        while (car.Along < course.To)
        {
            Ride(0, Frame);
            // Counts the time since both wheels came back to the ground, and one frame in the air
            // sets it back to 0. Floating is judged only after more than 0.05 s of contact, which
            // is the eighth frame at 144 a second, so a landing has time to settle.
            sinceAir = car.Body.IsFullyGrounded ? sinceAir + Frame : 0;
            var (front, rear) = (GapBelow(view, 0), GapBelow(view, 1));
            // Needs no check for a missing road, unlike the highest value below: GapBelow then
            // gives positive infinity, which can't win a minimum.
            deepest = Math.Min(deepest, Math.Min(front, rear));
            // The front wheel may be up in a wheelie.
            if (sinceAir > 0.05f && float.IsFinite(rear))
                highest = Math.Max(highest, rear);
        }

        Assert.InRange(deepest, -0.025f, 0);
        Assert.InRange(highest, 0, 0.025f);
    }

    [Theory]
    [MemberData(nameof(WheelsOnCourses))]
    public void The_road_never_hides_what_lies_on_it_below_a_vehicle(string skin, string name)
    {
        // The ray starts 1 above the ground and runs 0.98 down, so it stops 0.02 short of it. A
        // hit means that road covers something lying 0.02 above the point that the pose reports.
        const float shadow = 0.02f, above = 1;
        var course = Course.All.Single(course => course.Name == name);
        Mount(course, skin);
        var (pose, stance, road) = (rig.GetFeature<BikePose>()!, rig.Owner.GetComponentInChildren<VehicleView>()!.Stance, LayerMask.OfLayer(GameLayers.Road));
        var hidden = 0;
        while (car.Along < course.To)
        {
            Ride(0, Frame);
            var (point, normal) = pose.Ground;
            // The forward direction is laid into the ground plane, so that the probes under the
            // front and rear wheels slide along the surface. With the body's own pitch they would
            // rise from it or dip into it.
            var ahead = Vector3.Normalize(Vectors.ProjectOnPlane(car.Body.Root.Forward, normal));
            // Frames with a clearance of 1 or more don't count, as the ray would no longer start
            // above the vehicle's lowest part. The three probes lie at the middle, the front and
            // the rear of the stance.
            if (pose.Clearance < above && Array.Exists([0, stance.Front, stance.Rear],
                along => PhysicsWorld.Raycast(point + ahead * along + normal * above, -normal, above - shadow, road, out _)))
                hidden++;
        }

        Assert.Equal(0, hidden);
    }

    [Fact]
    public void A_change_of_lanes_leans_the_bike_a_little_and_a_bend_much()
    {
        // The change of lanes steers 6 to the side, while the bend is ridden with no offset, so
        // there the lean comes from the course alone. Largest starts at 0, so a lean to the
        // negative side would read as 0 and fail both ranges.
        Assert.InRange(LargestLean(Course.Lanes, across: 6, seconds: 2), 12, 25);
        Assert.InRange(LargestLean(Course.Bend, across: 0, seconds: 5), 30, 45);

        float LargestLean(Course course, float across, float seconds)
        {
            Mount(course, "bike_blaze");
            return Largest(() => rig.GetFeature<BikePose>()!.Lean, across, seconds);
        }
    }

    [Theory]
    [InlineData("bike_blaze")]
    [InlineData("skateboard_blaze")]
    [InlineData("skateboard_nova")]
    [InlineData("scooter_blaze")]
    public void The_rider_leans_with_the_steering_and_gives_way_to_a_landing(string skin)
    {
        Mount(Course.Lanes, skin);
        Assert.InRange(Largest(() => Clips.GetFloat(Animator.Hash("Lean")), across: 8, seconds: 1), 0.3f, 1);

        Mount(Course.Drop, skin);
        // The five seconds have to cover the fall, the landing and the fading of the layer,
        // because the next check reads the weight left at the end and wants exactly 0.
        Assert.InRange(Largest(() => Clips.GetLayerWeight(2), across: 0, seconds: 5), 0.5f, 3);
        Assert.Equal(0, Clips.GetLayerWeight(2));
    }

    [Theory]
    [InlineData("skateboard_blaze")]
    [InlineData("scooter_blaze")]
    public void He_pushes_until_he_is_fast_and_his_foot_is_heard(string skin)
    {
        Mount(Course.Straight, skin);
        // The kick event sits on the rig itself if that is a SkateboardRig, and on a
        // RigPushFeature if the rig has one. The conditional subscriptions skip whichever is
        // absent, so one counter serves both skins.
        var kicks = 0;
        (rig as SkateboardRig)?.PushAnimationEventRaised += () => kicks++;
        rig.GetFeature<RigPushFeature>()?.PushAnimationEventRaised += () => kicks++;
        var push = Animator.Hash("Push");

        Ride(0, 1.3f);
        Assert.True(Clips.GetBool(push));
        Ride(0, 2);
        Assert.False(Clips.GetBool(push));
        Assert.InRange(kicks, 1, 5);
        // The flag is turned into 1 or 0, so a largest value of 1 means that he pushed again in at
        // least one frame of these six seconds.
        Assert.Equal(1, Largest(() => Clips.GetBool(push) ? 1 : 0, across: 0, seconds: 6));
    }

    [Fact]
    public void The_bike_knows_when_its_rider_works_for_speed()
    {
        Mount(Course.Straight, "bike_blaze");
        var bike = (BikeRig)rig;
        // Five seconds bring the bike up to its normal speed. Only then does the raised limit
        // below open a gap that the rider has to work for.
        Ride(0, 5);
        Assert.False(bike.IsPedaling);
        car.Body.MaxSpeedBoost = 20;
        Assert.Equal(1, Largest(() => bike.IsPedaling ? 1 : 0, across: 0, seconds: 1.5f));
        // The boost stays at 20, so the pedalling has to end because the speed has caught up and
        // not because the limit fell back.
        Ride(0, 5);
        Assert.False(bike.IsPedaling);
    }

    [Fact]
    public void A_landing_bounces_the_deck_of_a_skateboard_and_a_calm_ride_or_a_standing_game_does_not()
    {
        Mount(Course.Drop, "skateboard_blaze");
        var deck = rig.Owner.GetComponentInChildren<CarSuspension>()!.child;
        Ride(0, 1);
        // Two frames of zero length stand for a halted game. The suspension has to cope with no
        // time passing and keep the deck at rest.
        FrameLoop.RunFrames(2, 0);
        Assert.InRange(deck.LocalPosition.Y, 0, 0.001f);
        Assert.InRange(Largest(() => deck.LocalPosition.Y, across: 0, seconds: 4), 0.01f, 0.045f);
    }

    [Fact]
    public void A_wing_banks_into_a_move_to_the_side_and_levels_out()
    {
        Mount(Course.Lanes, "wing_blaze");
        // The move towards positive X rolls the wing to negative Z. The sign is turned because
        // Largest never reports less than 0.
        Assert.InRange(Largest(() => -Angles.Wrap(rig.Transform.LocalEulerAngles.Z), across: 7, seconds: 6), 15, 48);
        Assert.InRange(Angles.Wrap(rig.Transform.LocalEulerAngles.Z), -2, 2);
        Assert.InRange(car.Height, 1.7f, 2.3f);
        Assert.InRange(car.Body.Speed, 33.5f, 34.5f);
    }

    [Fact]
    public void The_shaking_of_the_road_leaves_no_trace_after_a_respawn()
    {
        Mount(Course.Lanes, "scooter_blaze");
        var shaken = rig.GetFeature<RigNoiseFeature>()!.targetTransform!;
        // The lower limit matters as much as the upper: without a measurable shake first, the
        // check after the respawn would prove nothing.
        Assert.InRange(Largest(() => MathF.Abs(shaken.LocalPosition.X), across: 0, seconds: 3), 0.003f, 0.05f);

        car.Scope.Resolve<CarRespawnTrigger>().OnRespawn();
        // Read with no frame in between, so the respawn itself has to put the transform back, in
        // place and in turn.
        Assert.InRange(shaken.LocalPosition.Length() + MathF.Abs(Angles.Wrap(shaken.LocalEulerAngles.Y)), 0, 0.01f);
    }

    void Mount(Course course, string skin)
    {
        car = TestBike.On(course);
        rig = car.Mount(skin);
        // One frame of a physics step runs before a test reads anything, so that the new rig has
        // been updated at least once.
        FrameLoop.RunFrames(1, TestBike.Step);
    }

    /// <summary>
    /// Gives the greatest figure seen after any frame of the ride, but never less than 0, so a
    /// figure that may turn negative needs its sign changed by the caller. The vehicle has moved on
    /// when this returns.
    /// </summary>
    float Largest(Func<float> figure, float across, float seconds)
    {
        var largest = 0f;
        for (var time = 0f; time < seconds; time += Frame)
        {
            Ride(across, Frame);
            largest = Math.Max(largest, figure());
        }
        return largest;
    }

    void Ride(float across, float seconds)
    {
        for (var time = 0f; time < seconds; time += Frame)
        {
            // Steering is the remaining distance, cut to -1 to 1. On the way to 6 it is full at 0
            // and still at 5, then 0.5 at 5.5, so the vehicle eases into its line. The input goes
            // in before the frame that uses it.
            car.Track.UpdateInputs(1, new Vector2(Math.Clamp(across - car.Track.TargetTrackPosition.X, -1, 1), 0), Frame);
            FrameLoop.RunFrames(1, Frame);
        }
    }

    /// <summary>From the lowest point of a tyre, which is a ring of round rubber, to the road.</summary>
    float GapBelow(VehicleView view, int index)
    {
        var (wheel, rubber) = (view.Wheels[index], view.Stance.CrownRadius);
        // Looks 3 downwards along the body's own axis and not the world's, which keeps it working
        // upside down in a loop.
        if (!PhysicsWorld.Raycast(wheel.Position, -car.Body.Root.Up, 3, LayerMask.OfLayer(GameLayers.Road), out var road))
            return float.PositiveInfinity;
        // The length is 1 for a wheel that stands upright on the road and falls to 0 for one lying
        // flat.
        var upright = Vectors.ProjectOnPlane(road.Normal, wheel.Right).Length();
        // The rubber's centre line is a circle of the wheel radius less the rubber's, and leaning
        // lowers its reach while the rubber stays round. With radii 0.35 and 0.05 and a lean of 60
        // degrees, upright is 0.5 and the tyre reaches 0.3 * 0.5 + 0.05 = 0.2 below the hub. What
        // is left of the hub's height is the gap, negative when the tyre sinks in.
        return Vector3.Dot(wheel.Position - road.Point, road.Normal) - (view.Stance.WheelRadius - rubber) * upright - rubber;
    }
}
