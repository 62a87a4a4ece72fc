/*
 * Rides physical bikes over short courses and checks steering, speed, landings, obstacles, ramming
 * and the time after a wreck. A test makes its bike with TestBike.On, or puts several on one ride
 * with Build and Add, then moves on a fixed step at a time. Ride is given a place across the road
 * to make for, while Steer passes on the input itself. Things to hit are put up with Stand or as
 * plain boxes, and results are read from the body, the track or components resolved from the
 * bike's scope.
 */
using Dova.CarPhysics;
using Dova.Common.Physics;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Riding;

namespace Dova.Game.Tests;

public sealed class CarTests
{
    static void Ride(TestBike bike, float seconds, float across = 0)
    {
        for (var time = 0f; time < seconds; time += TestBike.Step)
            bike.Ride(across);
    }

    /// <summary>
    /// Puts a box 6 wide and 2 high across the middle of the road; its centre is at 1, so its foot
    /// is at 0. The configure action runs before the component is added, so a rigid body made there
    /// is already present when the component arrives.
    /// </summary>
    static T Stand<T>(float along, int layer, Action<SceneObject>? configure = null) where T : Component, new()
    {
        var thing = new SceneObject("Thing") { Layer = layer };
        thing.Transform.Position = new Vector3(0, 1, along);
        thing.AddComponent<BoxCollider>(box => box.Size = new Vector3(6, 2, 0.5f));
        configure?.Invoke(thing);
        return thing.AddComponent<T>();
    }

    [Fact]
    public void Two_cars_share_the_level_and_nothing_else()
    {
        var ride = TestBike.Build(Course.Straight.Track);
        var (a, b) = (TestBike.Add(ride, -3, 30, 0).Scope, TestBike.Add(ride, 3, 30, 0, index: 1).Scope);

        Assert.NotSame(a.Resolve<CarController>(), b.Resolve<CarController>());
        Assert.NotSame(a.Resolve<CollisionsHandler>(), b.Resolve<CollisionsHandler>());
        Assert.NotSame(a.Resolve<CarSpeedModifySystem>(), b.Resolve<CarSpeedModifySystem>());
        // The config is the one thing here that both scopes get as the same object, so a change to
        // it reaches both cars.
        Assert.Same(a.Resolve<CarTrackPhysicsConfig>(), b.Resolve<CarTrackPhysicsConfig>());
        Assert.Equal(1, b.Resolve<CarIdentityComponent>().Data.Index);
    }

    [Fact]
    public void Steering_on_and_on_ends_at_the_edge_of_the_road()
    {
        var bike = TestBike.On(Course.Lanes);

        for (var i = 0; i < 150; i++)
            bike.Steer(Vector2.UnitX);

        // Steering at full lock for 150 steps must end within 0.3 of the configured width, not
        // beyond it.
        Assert.Equal(Assets.Require<CarTrackPhysicsConfig>("configs/cars/CarTrackPhysicsConfig").TrackBaseWidth, bike.Across, 0.3f);
        Assert.True(bike.Track.IsOverTrack);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wing_that_crosses_the_road_keeps_its_height(bool isRival)
    {
        // Flies freely without gravity, so nothing but the steering of the wing keeps it at its
        // height.
        var wing = TestBike.On(Course.Lanes with { Boost = 20 });
        (wing.Track.UseFreeFly, wing.Body.RigidBody.UseGravity) = (true, false);
        var lowest = float.PositiveInfinity;
        for (var i = 0; i < 450; i++)
        {
            // 200 steps to the left, then 250 to the right. The rival makes for a place 8 to the
            // side, the player holds full lock.
            var side = i < 200 ? -1 : 1;
            if (isRival)
                wing.Ride(8 * side);
            else
                wing.Steer(new Vector2(side, 0));
            // Measured only on the way back across the road, so the climb or fall at the start
            // doesn't count.
            lowest = i < 200 ? lowest : Math.Min(lowest, wing.Height);
        }

        Assert.InRange(lowest, 1.5f, 2.5f);
        Assert.InRange(wing.Across, 7, 9.5f);
    }

    [Theory]
    [InlineData(12, true)]
    [InlineData(25, false)]
    public void Whom_a_push_has_thrown_off_the_road_leaps_nowhere_when_he_comes_to(float place, bool comesBack)
    {
        var bike = TestBike.On(Course.Lanes);
        Ride(bike, seconds: 1);
        // Thrown off its line first and then set down beside the road. From 12 it has to find its
        // way back within 9.5 of the middle, from 25 it stays outside.
        bike.Track.Destabilize(0.1f);
        bike.Body.Transform.Position = bike.Body.Transform.Position with { X = place };
        var longest = 0f;
        for (var i = 0; i < 75; i++)
        {
            var before = bike.Body.RigidBody.Position.X;
            bike.Steer(Vector2.Zero);
            // The largest sideways move in a single step. A bike pulled back to its line at once
            // would make one leap of many metres.
            longest = Math.Max(longest, MathF.Abs(bike.Body.RigidBody.Position.X - before));
        }

        Assert.InRange(longest, 0, 1);
        Assert.Equal(comesBack, MathF.Abs(bike.Body.RigidBody.Position.X) < 9.5f);
    }

    [Fact]
    public void A_bike_that_tilts_in_a_drift_pitches_no_more_than_a_straight_one()
    {
        Assert.Equal(PitchingAt(0), PitchingAt(35), 0.1f);

        // Turns the root by the drift angle and tilts the body by 3 degrees, then returns the
        // pitch rate after one step. Each call has a bike of its own, so the two angles start
        // alike.
        static float PitchingAt(float driftAngle)
        {
            var bike = TestBike.On(Course.Straight);
            Ride(bike, 1);
            var body = bike.Body.RigidBody;
            bike.Body.Root.LocalRotation = Rotations.Euler(0, driftAngle, 0);
            (body.Rotation, body.AngularVelocity) = (Rotations.Euler(0, 0, 3), Vector3.Zero);
            bike.Ride(0);
            return body.AngularVelocity.X;
        }
    }

    [Fact]
    public void A_bike_that_is_steered_into_a_wall_rides_on_along_it()
    {
        var bike = TestBike.On(Course.Lanes);
        var wall = new SceneObject("Wall");
        wall.Transform.Position = new Vector3(3.5f, 1, 200);
        // The wall is 1 wide around 3.5, so its near face is at 3, and the bike has to stay short
        // of that by its own half width.
        wall.AddComponent<BoxCollider>(box => box.Size = new Vector3(1, 4, 400));

        for (var i = 0; i < 150; i++)
            bike.Steer(new Vector2(0.2f, 0));

        Assert.InRange(bike.Across, 2.4f, 2.8f);
        // The wanted place may run a little into the wall, but mustn't run away while the bike is
        // held back, or it would have a long way to steer back.
        Assert.InRange(bike.Track.TargetTrackPosition.X, 2.4f, 3.5f);
        Assert.InRange(bike.Body.Speed, 28, 31);
    }

    [Fact]
    public void Let_go_the_bike_rolls_out_and_stands()
    {
        var bike = TestBike.On(Course.Lanes);

        bike.Track.ResetInputs();
        // With the inputs reset, frames are run directly, because Ride would give gas again.
        FrameLoop.RunFrames(350, TestBike.Step);

        Assert.InRange(bike.Body.Speed, 0, 0.05f);
        Assert.InRange(bike.Along, 60, 80);
        Assert.InRange(bike.Tilt, 0, 1);
    }

    [Fact]
    public void The_ground_sets_the_top_speed()
    {
        var bike = TestBike.On(Course.Lanes);
        var sand = new WheelSurfaceMaterial();
        bike.Body.PhysicsConfig.CarWheelSurfacePhysicsData = [new() { WheelSurfaceMaterial = sand, SpeedFactor = 0.5f }];
        var patch = Stand<WheelSurface>(200, GameLayers.Road);
        patch.SurfaceMaterial = sand;
        // The box is 2 high, so its top lies at 0.02, just over the road, and the wheels meet the
        // sand first.
        patch.Transform.Position = new Vector3(0, -0.98f, 200);
        // Stretched from 0.5 to 300 long, the patch reaches from 50 to 350 and the bike is still
        // on it after 5 s.
        patch.Transform.LocalScale = new Vector3(1, 1, 600);

        Ride(bike, 5);

        // Half of the 30 that the bike rides on the plain road.
        Assert.Equal(15, bike.Body.Speed, 0.5f);
    }

    [Fact]
    public void A_landing_is_told_once_with_the_speed_of_the_fall()
    {
        var bike = TestBike.On(Course.Drop);
        // Ridden for half a second before listening, so that settling on the road at the start
        // isn't taken for a landing.
        Ride(bike, 0.5f);
        var landings = new List<float>();
        bike.Body.Landed += landings.Add;
        var fall = 0f;

        while (bike.Along < Course.Drop.To)
        {
            bike.Ride(0);
            fall = Math.Max(fall, -bike.Body.RigidBody.Velocity.Y);
        }

        // The event gives the fastest fall seen, as a positive number, and comes exactly once.
        Assert.Equal(fall, Assert.Single(landings), 1f);
    }

    [Fact]
    public void A_wall_in_mid_air_is_told_like_a_landing()
    {
        var bike = TestBike.On(Course.Drop);
        // Goes on until the bike is off the ground and at least 1 above the road, so that the wall
        // is met in the air.
        while (bike.Body.IsGrounded || bike.HeightOverRoad < 1)
            bike.Ride(0);
        var landings = new List<float>();
        bike.Body.Landed += landings.Add;
        var speed = bike.Body.Speed;
        var wall = new SceneObject("Wall") { Layer = GameLayers.Obstacle };
        // Stands where the bike will be in 0.1 s at its present velocity.
        wall.Transform.SetPose(bike.Body.Transform.Position + bike.Body.RigidBody.Velocity * 0.1f, bike.Body.Transform.Rotation);
        wall.AddComponent<BoxCollider>(box => box.Size = new Vector3(20, 20, 1));

        for (var steps = 0; steps < 10; steps++)
            bike.Ride(0);

        // Still in the air, so it was the wall that raised the event, and the value is the speed
        // of the ride, not of a fall.
        Assert.False(bike.Body.IsGrounded);
        Assert.Equal(speed, landings[0], 1f);
    }

    [Fact]
    public void A_light_thing_is_knocked_away_and_says_so()
    {
        var bike = TestBike.On(Course.Lanes);
        // The rigid body isn't kinematic, so the thing can be pushed: from 100 it has to end
        // beyond 105, and the bike keeps its speed.
        var thing = Stand<SoftObstacle>(100, GameLayers.Obstacle, thing => thing.AddComponent<RigidBody>());
        var hits = 0;
        thing.OnCarCollision.Raised += () => hits++;

        Ride(bike, 4);

        Assert.True(hits > 0 && thing.Transform.Position.Z > 105);
        Assert.False(bike.Scope.Resolve<CarHealth>().IsExploded);
        Assert.InRange(bike.Body.Speed, 28, 31);
    }

    /// <summary>Steps between pieces of road face the bike as walls do.</summary>
    [Fact]
    public void A_kerb_across_the_road_doesnt_stop_a_bike_on_its_wheels()
    {
        var bike = TestBike.On(Course.Lanes);
        // The layer is that of obstacles, but the box carries a WheelSurface. Getting beyond 140
        // shows that the bike has left the box at 100 behind.
        Stand<WheelSurface>(100, GameLayers.Obstacle);

        Ride(bike, 4);

        Assert.InRange(bike.Body.Speed, 29, 31);
        Assert.True(bike.Along > 140);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_obstacle_wrecks_the_bike_unless_it_breaks_through(bool breaksThrough)
    {
        var bike = TestBike.On(Course.Lanes);
        // Kinematic, so the crate can't be pushed aside: either it breaks or the bike is wrecked.
        var crate = Stand<Crate>(100, GameLayers.Obstacle, thing => thing.AddComponent<RigidBody>(body => body.IsKinematic = true));
        bike.Scope.Resolve<CarCollisionsProcessor>().DestroyObstacles = breaksThrough;

        Ride(bike, 4);

        Assert.Equal(!breaksThrough, bike.Scope.Resolve<CarHealth>().IsExploded);
        Assert.Equal(breaksThrough, crate.IsBroken);
    }

    /// <summary>Only the player's own share of the approach counts. Speeds are to the side and along the road.</summary>
    [Theory]
    [InlineData("he rides into a back", 0, -3, 0, 40, 0, 30, true)]
    [InlineData("somebody rides into his back", 0, 3, 0, 30, 0, 40, false)]
    [InlineData("he steers into a side", -0.7f, 0, 14, 40, 0, 40, true)]
    [InlineData("somebody steers into his side", -0.7f, 0, 0, 40, -14, 40, false)]
    [InlineData("both steer towards each other, he hardly", -0.7f, 0, 3, 40, -14, 40, false)]
    [InlineData("somebody rides into his back while his nitro burns", 0, 3, 0, 30, 0, 40, true, true)]
    [InlineData("he rides into a back behind the finish", 0, -3, 0, 40, 0, 30, false, false, true)]
    public void The_player_wrecks_whom_he_rams(string what, float across, float ahead, float side, float speed, float rivalSide, float rivalSpeed,
        bool isWrecked, bool hasNitro = false, bool hasFinished = false)
    {
        // Each case runs on a straight and in a bend. The place 200 is the middle of the turn,
        // which runs from 100 to 300, so a share of the approach reckoned along the world's axes
        // would come out wrong there.
        foreach (var course in (Course[])[Course.Lanes, new("bend", [new() { Length = 100, Width = 21 }, new() { Length = 200, Turn = 130, Width = 21 },
            new() { Length = 200 }], 0, 0, 0, 0)])
        {
            var ride = TestBike.Build(course.Track);
            var player = TestBike.Add(ride, across, 200 + ahead, speed);
            var rival = TestBike.Add(ride, 0, 200, rivalSpeed, index: 1);
            player.Scope.Resolve<CarCollisionsProcessor>().DestroyObstacles = hasNitro;
            if (hasFinished)
                player.Scope.Resolve<CarCollisionsProcessor>().Retire();
            FrameLoop.RunFrames(1, TestBike.Step);
            // Sideways speed is added after the first step and along each bike's own right. When
            // the player steers with 3 against 14, they close at 17, but only 3 of that is his, so
            // the rival isn't wrecked.
            player.Body.RigidBody.Velocity += player.Body.Transform.Right * side;
            rival.Body.RigidBody.Velocity += rival.Body.Transform.Right * rivalSide;
            for (var i = 0; i < 25 && !player.IsTouching; i++)
                FrameLoop.RunFrames(1, TestBike.Step);

            // Makes sure that they met. Otherwise a rival who was simply missed would pass for one
            // who was spared.
            Assert.True(player.IsTouching, what);
            Assert.Equal((what, isWrecked), (what, rival.Scope.Resolve<CarHealth>().IsExploded));
        }
    }

    [Fact]
    public void Nothing_wrecks_a_car_that_has_just_come_back()
    {
        var bike = TestBike.On(Course.Lanes);
        var health = bike.Scope.Resolve<CarHealth>();
        var explosions = 0;
        health.Exploded += _ => explosions++;
        health.Explode(null);
        // The second call comes while the car is already wrecked and mustn't raise the event
        // again.
        health.Explode(null);
        Assert.Equal(1, explosions);
        Assert.False(bike.Track.IsActive);

        health.Recover();
        // Recover alone ends the wreck; the time without harm is checked after the respawn has
        // been triggered as well.
        bike.Scope.Resolve<CarRespawnTrigger>().OnRespawn();
        // After 1.9 s an explosion is still turned away, after 2.1 s it counts, so the protection
        // ends around 2 s.
        Ride(bike, 1.9f);
        health.Explode(null);
        Assert.Equal((1, true), (explosions, bike.Scope.Resolve<CarViewModel>().IsInvincible.Value));

        Ride(bike, 0.2f);
        health.Explode(null);
        Assert.Equal((2, false), (explosions, bike.Scope.Resolve<CarViewModel>().IsInvincible.Value));
    }

    /// <summary>
    /// Reports a contact to the car's CollisionsHandler, and is told through Destruct when it has
    /// been broken through.
    /// </summary>
    sealed class Crate : Component, IDestructibleDeathObstacle, IContactListener
    {
        public bool IsBroken { get; private set; }

        public int Difficulty { get; set; }

        public void Destruct(Vector3 position, Vector3 speed)
        {
            // Noted before the owner is destroyed, and read by the test afterwards from the object
            // it still holds.
            IsBroken = true;
            Owner.Destroy();
        }

        /// <summary>
        /// The handler is looked up on the other object, so contact with something that has none,
        /// such as the road, is passed over.
        /// </summary>
        void IContactListener.OnContactEnter(in Contact contact) =>
            contact.OtherObject.GetComponent<CollisionsHandler>()?.OnCollisionMessage(this, contact);
    }
}
