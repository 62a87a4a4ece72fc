using Dova.Audio;
using Dova.CarPhysics;
using Dova.Common.Physics;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.VFX;
using Dova.Vehicles;
using Weftline;

namespace Dova.Riding;

/// <summary>A bike alone on a course, a physics step at a time.</summary>
sealed class TestBike
{
    public const float Step = 0.02f;

    TestBike(CarScope car)
    {
        Scope = car;
        Body = car.Resolve<CarController>();
        Track = car.Resolve<CarTrackController>();
    }

    public CarScope Scope { get; }

    public CarController Body { get; }

    public CarTrackController Track { get; }

    public VehicleRigController Rigs => Scope.Resolve<VehicleRigController>();

    public float Along => Track.TrackPosition.Z;

    public float Across => Track.TrackPosition.X;

    public float Height => Track.TrackPosition.Y;

    /// <summary>Degrees between the bike's up and the road's.</summary>
    public float Tilt => Angles.Between(Body.Transform.Up, Vector3.TransformNormal(Vector3.UnitY, Track.CurrentTrackPoint.WorldFromSegment));

    /// <summary>Measured down to the road's triangles, which the track's own frames only come near. None over a gap.</summary>
    public float? HeightOverRoad =>
        PhysicsWorld.Raycast(Body.RigidBody.Position + Up, -Up, 30, LayerMask.OfLayer(GameLayers.Road), out var hit) ? hit.Distance - 1 : null;

    public bool IsOverGap => Track.CurrentTrackPoint.Segment?.Curve.IsEmpty ?? true;

    public bool IsTouching => Scope.Resolve<CollisionsHandler>().IsColliding;

    Vector3 Up => Vector3.Transform(Vector3.UnitY, Body.RigidBody.Rotation);

    /// <summary>Makes a new world with the course in it. Slow motion shortens the steps as the game does.</summary>
    public static FreeRide Build(StretchPlan[] track, float timeScale = 1, Action<Racetrack>? laid = null)
    {
        var ride = Load(() => LevelScene.Build(new LevelPlan { Name = "Course", Track = track, FinishLine = 300 }, laid));
        Time.TimeScale = timeScale;
        Time.FixedDeltaTime = Step * timeScale;
        Time.MaximumDeltaTime *= timeScale;
        return ride;
    }

    /// <summary>Rides a level of the game, on the vehicle that it starts with and with nothing standing about on its road.</summary>
    public static TestBike OnLevel(string level)
    {
        var bike = Add(Load(() =>
        {
            var plan = LevelFiles.Load(level);
            (plan.Objects, plan.Lanes, plan.Traffic, plan.Movers) = ([], [], [], []);
            LevelScene.Build(plan);
        }), 0, 20, 0);
        bike.Mount($"{Assets.Require<LevelConfig>(LevelFiles.RaceOf(level)).DefaultVehicle}_blaze".ToLowerInvariant());
        return bike;
    }

    public static TestBike On(Course course, float timeScale = 1)
    {
        var bike = Add(Build(course.Track, timeScale), 0, course.Start, course.Speed);
        bike.Body.MaxSpeedBoost = course.Boost;
        return bike;
    }

    public static TestBike Add(FreeRide ride, float across, float along, float speed, int index = 0) =>
        new(ride.Add(new Nobody(), across, along, speed, index));

    /// <summary>Gives the car these skins and shows the first.</summary>
    public VehicleRig Mount(params string[] skins)
    {
        VehicleSkinConfig[] configs = [.. skins.Select(skin => Assets.Require<VehicleSkinConfig>($"configs/garage/skins/{skin}"))];
        foreach (var skin in configs)
            Scope.Resolve<CarViewModel>().VehicleRigs.Add(new VehicleRigViewModel(skin));
        Rigs.ChangeVehicleRig(configs[0].Vehicle.VehicleType, useTransition: false);
        return Rigs.ActiveVehicleRig!;
    }

    /// <summary>Full throttle toward a place across the road.</summary>
    public void Ride(float across)
    {
        Track.UpdateTargetTrackPositionInputs(1, new Vector2(across, 0), Time.FixedDeltaTime);
        FrameLoop.RunFrames(1, Step);
    }

    /// <summary>Full throttle with the stick held like this.</summary>
    public void Steer(Vector2 stick)
    {
        Track.UpdateInputs(1, stick, Time.FixedDeltaTime);
        FrameLoop.RunFrames(1, Step);
    }

    static FreeRide Load(Action buildLevel)
    {
        App.Reset();
        GameLayers.Register();
        SolidRoad.Register();
        CarTemplate.Register();
        RigTemplates.Register();
        PooledEffects.Register();
        SoundLibrary.Start();
        FreeRide ride = null!;
        Scenes.Register("Course", () =>
        {
            buildLevel();
            ride = new SceneObject("Ride").AddComponent<FreeRide>();
        });
        Scenes.Load("Course");
        return ride;
    }

    sealed class Nobody : BaseController;
}
