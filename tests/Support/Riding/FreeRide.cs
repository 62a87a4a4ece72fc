/*
 * Puts cars onto an already built track at a chosen place and speed, with no race around them.
 * Configure fills the scope with configs and with track, input and car services. Add then takes
 * the factory and the track cache from that scope, places the car and switches its driver on last.
 */
using Dova.CarPhysics;
using Dova.CombatPower;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Input;
using Dova.Inputs;
using Dova.Tracks;
using Vell;
using Weftline;

namespace Dova.Riding;

/// <summary>A level without a race: cars are set onto its track and ride.</summary>
public sealed class FreeRide : ScopeComponent
{
    public CarScope Add(BaseController driver, float across, float along, float speed = 0, int index = 0)
    {
        // Index 0, the default, makes the player's car, so a second car needs another index.
        var identity = new CarIdentityData(index, isPlayer: index == 0);
        var factory = Resolve<CarFactory>();
        var car = factory.Create(identity, driver, new CarCombatPowerData(new ObservableVariable<int>(0)));
        driver.Poses(car);
        // Turns track coordinates into a world position. The frame does the same for forward and
        // up, so on a slope the car stands square to the road and its speed points along it.
        var place = Resolve<TrackCache>().CalcWorldPos(new Vector3(across, 0.2f, along), out var frame, out _);
        var forward = Vector3.TransformNormal(Vector3.UnitZ, frame);
        var track = car.Resolve<CarTrackController>();
        track.ResetPosition(place, Rotations.Look(forward, Vector3.TransformNormal(Vector3.UnitY, frame)), forward * speed);
        // No throttle, and a target at the across it already has: the car isn't sent sideways
        // before a caller steers.
        track.UpdateTargetTrackPositionInputs(0, new Vector2(across, 0), Time.FixedDeltaTime);
        track.SkipDestabilizationCollisionsProcessing = identity.IsPlayer;
        factory.InitViewModel(car);
        driver.IsActive = true;
        return car;
    }

    protected override void Configure(ScopeBuilder builder)
    {
        var gameConfig = Assets.Load<GameConfig>("configs/race/GameConfig")!;
        builder.AddInstance(gameConfig);
        builder.AddInstance(Assets.Load<CarTrackPhysicsConfig>("configs/cars/CarTrackPhysicsConfig")!);
        builder.AddInstance(Assets.Load<InputsControllerConfig>("configs/cars/InputsControllerConfig")!);
        builder.AddInstance(Assets.Load<InputActions>("input/game")!);
        builder.Add<NitroDataManager>().With(Assets.Require<NitroConfig>("configs/cars/NitroConfig"));
        // Read through Racetrack.Instance, so the level must be laid before this is resolved.
        builder.AddNew(_ => Racetrack.Instance!);
        builder.Add<TrackCache>();
        builder.Add<TrackCacheNearestPointQuadTreeSearcher>().As<ITrackCacheNearestPointSearcher>();
        builder.Add<CarFactory>();
        builder.AddEntryPoint<KeySteering>();
        builder.AddEntryPoint<CarInputsProvider>().AsSelf();
        builder.AddEntryPoint<InputController>().AsSelf();
    }
}
