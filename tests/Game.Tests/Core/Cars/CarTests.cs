/*
 * Rides bikes through simulated frames and checks how they share a level, keep to the road, meet
 * obstacles and come back after a wreck. TestBike supplies the course and the car's scope, Stand
 * puts an obstacle in the way, and Ride lets time pass. What happened is then read from the bike
 * or from services resolved out of its scope. Crate joins in by handing its contacts to the car's
 * CollisionsHandler.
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

namespace Dova.Game.Tests.Core.Cars;

public sealed class CarTests
{
    /// <summary>
    /// Counts time in steps of TestBike.Step, so a duration that is no multiple of the step is
    /// rounded up to a whole one.
    /// </summary>
    static void Ride(TestBike bike, float seconds, float across = 0)
    {
        for (var time = 0f; time < seconds; time += TestBike.Step)
            bike.Ride(across);
    }

    /// <summary>
    /// The component under test is added last, after the collider and whatever configure adds, so
    /// that both are already there when it joins. A box 2 m high centred at height 1 stands on
    /// height 0, and its width covers -3 to 3 across.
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
    public void TwoCarsShareTheLevelAndNothingElse()
    {
        var ride = TestBike.Build(Course.Straight.Track);
        // Both cars are added to one ride, 6 m apart, and differ in index. Services of a car must
        // differ between the scopes, while the configuration must be the same object.
        var (a, b) = (TestBike.Add(ride, -3, 30, 0).Scope, TestBike.Add(ride, 3, 30, 0, index: 1).Scope);

        Assert.NotSame(a.Resolve<CarController>(), b.Resolve<CarController>());
        Assert.NotSame(a.Resolve<CollisionsHandler>(), b.Resolve<CollisionsHandler>());
        Assert.NotSame(a.Resolve<CarSpeedModifySystem>(), b.Resolve<CarSpeedModifySystem>());
        Assert.Same(a.Resolve<CarTrackPhysicsConfig>(), b.Resolve<CarTrackPhysicsConfig>());
        Assert.Equal(1, b.Resolve<CarIdentityComponent>().Data.Index);
    }

    [Fact]
    public void SteeringOnAndOnEndsAtTheEdgeOfTheRoad()
    {
        var bike = TestBike.On(Course.Lanes);

        for (var i = 0; i < 150; i++)
        {
            bike.Track.UpdateInputs(1, Vector2.UnitX, TestBike.Step);
            FrameLoop.RunFrames(1, TestBike.Step);
        }

        Assert.Equal(9, bike.Across, 0.3f);
        Assert.True(bike.Track.IsOverTrack);
    }

    /// <summary>Steps between pieces of road face the bike as walls do.</summary>
    [Fact]
    public void AKerbAcrossTheRoadDoesntStopABikeOnItsWheels()
    {
        var bike = TestBike.On(Course.Lanes);
        Stand<WheelSurface>(100, GameLayers.Obstacle);

        Ride(bike, 4);

        // The kerb stands at 100, so a place beyond 140 at about the old speed means that the bike
        // went over it.
        Assert.InRange(bike.Body.Speed, 29, 31);
        Assert.True(bike.Along > 140);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnObstacleWrecksTheBikeUnlessItBreaksThrough(bool breaksThrough)
    {
        var bike = TestBike.On(Course.Lanes);
        var crate = Stand<Crate>(100, GameLayers.Obstacle, thing => thing.AddComponent<RigidBody>(body => body.IsKinematic = true));
        bike.Scope.Resolve<CarCollisionsProcessor>().DestroyObstacles = breaksThrough;

        Ride(bike, 4);

        Assert.Equal(!breaksThrough, bike.Scope.Resolve<CarHealth>().IsExploded);
        Assert.Equal(breaksThrough, crate.IsBroken);
    }

    [Fact]
    public void NothingWrecksACarThatHasJustComeBack()
    {
        var bike = TestBike.On(Course.Lanes);
        var health = bike.Scope.Resolve<CarHealth>();
        var explosions = 0;
        health.Exploded += _ => explosions++;
        // The second call meets a car that is already wrecked and must not raise the event again.
        health.Explode(null);
        health.Explode(null);
        Assert.Equal(1, explosions);
        Assert.False(bike.Track.IsActive);

        health.Recover();
        bike.Scope.Resolve<CarRespawnTrigger>().OnRespawn();
        // Invincibility has to outlast 1.9 s and be gone at 2.1 s, so the two rides close in on
        // its end from both sides.
        Ride(bike, 1.9f);
        health.Explode(null);
        Assert.Equal((1, true), (explosions, bike.Scope.Resolve<CarViewModel>().IsInvincible.Value));

        Ride(bike, 0.2f);
        health.Explode(null);
        Assert.Equal((2, false), (explosions, bike.Scope.Resolve<CarViewModel>().IsInvincible.Value));
    }

    sealed class Crate : Component, IDestructibleDeathObstacle, IContactListener
    {
        public bool IsBroken { get; private set; }

        public int Difficulty { get; set; }

        public void Destruct(Vector3 position, Vector3 speed)
        {
            IsBroken = true;
            Owner.Destroy();
        }

        /// <summary>
        /// The crate reports itself as the obstacle. Objects without a CollisionsHandler, such as
        /// the road, are passed over.
        /// </summary>
        void IContactListener.OnContactEnter(in Contact contact) =>
            contact.OtherObject.GetComponent<CollisionsHandler>()?.OnCollisionMessage(this, contact);
    }
}
