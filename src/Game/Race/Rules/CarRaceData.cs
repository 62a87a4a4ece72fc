using Dova.CarPhysics;
using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.VFX;

namespace Dova.Core.Levels;

/// <summary>One car in the race. The state is written by <see cref="RaceSystem"/> and read by everybody.</summary>
public sealed class CarRaceData(CarScope scope)
{
    public readonly CarTrackController Car = scope.Resolve<CarTrackController>();
    public readonly BaseController Controller = scope.Resolve<BaseController>();
    public readonly CarHealth CarHealth = scope.Resolve<CarHealth>();
    public readonly CarNitroSystem Nitro = scope.Resolve<CarNitroSystem>();
    public readonly CarIdentityData CarIdentityData = scope.Resolve<CarIdentityData>();
    public readonly CarViewModel CarViewModel = scope.Resolve<CarViewModel>();
    public readonly CarCombatPowerData CombatPowerData = scope.Resolve<CarCombatPowerData>();
    public readonly CarCollisionsProcessor CarCollisionsProcessor = scope.Resolve<CarCollisionsProcessor>();
    public readonly CarController CarController = scope.Resolve<CarController>();
    public readonly CarRespawnTrigger CarRespawnTrigger = scope.Resolve<CarRespawnTrigger>();
    public readonly VehicleRigController Rigs = scope.Resolve<VehicleRigController>();
    public readonly CarEffects CarEffects = scope.Resolve<CarEffects>();
    public readonly CarSpeedModifySystem CarSpeedModifySystem = scope.Resolve<CarSpeedModifySystem>();
    public readonly IDispatchTricksController? DispatchTricksController =
        scope.Scope.TryResolve(typeof(IDispatchTricksController), out var tricks) ? (IDispatchTricksController?)tricks : null;

    /// <summary>On its way: false before the start and after its own finish.</summary>
    public bool IsActive;

    /// <summary>Half of the lap is behind it, so the finish line counts.</summary>
    public bool IsCheckpointPassed;

    /// <summary>0 for the leader.</summary>
    public int PlaceIndex;

    /// <summary>What the player is told, by <see cref="ShownPlaces"/>.</summary>
    public int ShownPlaceIndex;

    /// <summary>Completed ones.</summary>
    public int Laps;

    /// <summary>Along the track, as of the last frame; moves in steps of half a metre.</summary>
    public float LastTrackPosition;
    public float LastTrackOffsetX;

    /// <summary>Over all laps; below 0 until a car has crossed the start of a closed track.</summary>
    public float DistanceProgress;
    public float DistanceToFinish;

    /// <summary>Change of the place along the track in the last frame.</summary>
    public float MoveDelta;

    /// <summary>Seconds since the start.</summary>
    public float Time;

    /// <summary>What places are sorted by.</summary>
    public float RuntimePlaceScore;

    /// <summary>0 to 1.</summary>
    public float RaceNormalizedProgress;

    /// <summary>Set by whoever carries the car elsewhere.</summary>
    public bool IgnoreNextMoveDelta;
}

public static class CarRaceDataExtensions
{
    /// <summary>Null in a race of rivals alone.</summary>
    public static CarRaceData? Player(this CarRaceData[] cars) => Array.Find(cars, car => car.CarIdentityData.IsPlayer);
}
