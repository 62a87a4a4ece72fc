/*
 * Links the gates on the track with the riders' rigs. Initialize sorts the triggers, hands each of
 * them this system and puts the riders on the default vehicle. From then on a trigger calls
 * ChangeRiderVehicle when a car passes, while a respawn works the vehicle out afresh from the
 * track position. Dispose ends the respawn subscriptions.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine.Injection;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Gives every rider the vehicle of the stretch that he is on: at the start, at each gate, and when he is set back.</summary>
public sealed class RiderVehicleChangeSystem(LevelConfig levelConfig, IReadOnlyList<CarScope> cars, Racetrack racetrack)
    : IInitializable, IDisposable
{
    readonly VehicleType defaultVehicle = levelConfig.DefaultVehicle;
    /// <summary>
    /// The entries follow the order of the car list but are read by CarIdentityData.Index, so that
    /// index must equal the car's place in the list.
    /// </summary>
    readonly RiderVehicleData[] ridersData = [.. cars.Select(car =>
        new RiderVehicleData(car.Resolve<VehicleRigController>(), car.Resolve<CarRespawnTrigger>(), car.Resolve<CarTrackController>()))];

    RiderVehicleChangeTrigger[] triggers = [];

    public void Initialize()
    {
        // OnRespawned relies on this ascending order to find the last gate passed.
        triggers = [.. racetrack.Owner.GetComponentsInChildren<RiderVehicleChangeTrigger>().OrderBy(trigger => trigger.TrackPosition)];
        foreach (var trigger in triggers)
            trigger.Initialize(this);
        foreach (var rider in ridersData)
        {
            rider.RespawnTrigger.Respawned += OnRespawned;
            rider.VehicleRigController.ChangeVehicleRig(defaultVehicle, useTransition: false);
        }
    }

    public void Dispose()
    {
        foreach (var rider in ridersData)
            rider.RespawnTrigger.Respawned -= OnRespawned;
    }

    public void ChangeRiderVehicle(CarIdentityData carIdentityData, VehicleType vehicleType, bool useTransition) =>
        ridersData[carIdentityData.Index].VehicleRigController.ChangeVehicleRig(vehicleType, useTransition);

    void OnRespawned(CarIdentityData car)
    {
        // The last gate at or before z wins: with gates at 100 and 300, a z of 250 gives the
        // vehicle of the first, and 80 the default.
        var (z, vehicle) = (ridersData[car.Index].TrackController.TrackPosition.Z, defaultVehicle);
        foreach (var trigger in triggers)
            if (trigger.TrackPosition <= z)
                vehicle = trigger.VehicleType;
        ChangeRiderVehicle(car, vehicle, useTransition: false);
    }

    readonly record struct RiderVehicleData(
        VehicleRigController VehicleRigController, CarRespawnTrigger RespawnTrigger, CarTrackController TrackController);
}
