/*
 * Stores the outcome of the restriction check in nitroDataManager and links the track's chargers
 * to this system, whose AddCharge passes their charges to a car. OnRaceStarted then unpauses
 * charging.
 */
using Dova.Core.Cars;
using Dova.Engine.Injection;
using Dova.Restrictions;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Decides whether this race has nitro, and takes charges from the track to the cars.</summary>
public sealed class RaceNitroSystem(IReadOnlyList<CarScope> cars, Racetrack racetrack, NitroDataManager nitroDataManager,
    RestrictionsProcessor restrictionsProcessor) : IInitializable, IRaceStartSubSystem
{
    /// <summary>
    /// Keeps the order of cars, because AddCharge finds a car by its identity index.
    /// </summary>
    readonly CarNitroSystem[] carsNitro = [.. cars.Select(car => car.Resolve<CarNitroSystem>())];

    public void Initialize()
    {
        nitroDataManager.IsAvailable.Value = restrictionsProcessor.IsPassed(nitroDataManager.Config.Restrictions);
        if (!nitroDataManager.IsAvailable.Value)
            return;
        // Inactive chargers are included, so one that is shown later already knows this system.
        foreach (var charger in racetrack.Owner.GetComponentsInChildren<CarNitroCharger>(includeInactive: true))
            charger.Initialize(this);
    }

    public void OnRaceStarted()
    {
        foreach (var nitro in carsNitro)
            nitro.IsChargePaused = false;
    }

    public void AddCharge(CarIdentityData carIdentityData, ChargeData chargeData) => carsNitro[carIdentityData.Index].AddCharge(chargeData);
}
