using Dova.CarPhysics;
using Dova.Common.Physics;
using Dova.Core.Cars;

namespace Dova.Core.Levels;

/// <summary>What the respawning knows of one car. Times in seconds.</summary>
sealed class CarRespawnData(CarScope car, CarRaceData raceData)
{
    public readonly CarTrackController CarTrackController = car.Resolve<CarTrackController>();
    public readonly CarController CarController = car.Resolve<CarController>();
    public readonly CollisionsHandler CollisionsHandler = car.Resolve<CollisionsHandler>();
    public readonly CarRespawnTrigger RespawnTrigger = car.Resolve<CarRespawnTrigger>();
    public readonly CarHealth CarHealth = car.Resolve<CarHealth>();
    public readonly CarIdentityData IdentityData = car.Resolve<CarIdentityData>();
    public readonly CarRaceData RaceData = raceData;

    /// <summary>Until it comes back.</summary>
    public float RespawnTimer;

    /// <summary>How far behind its last place it comes back.</summary>
    public float RespawnOffset;

    /// <summary>How far he will be over all laps, when he comes back elsewhere than where he left.</summary>
    public float? CarriedTo;
    public Vector3 RespawnTrackPosition;

    /// <summary>Why it must come back, for the log. None when a developer has asked for it.</summary>
    public string? Reason;

    /// <summary>How long it has been slow in spite of accelerating, and how much of that it touched something.</summary>
    public float StuckTimer;
    public float CollisionTimer;
}
