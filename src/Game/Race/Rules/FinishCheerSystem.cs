using Dova.Core.Levels;

namespace Dova.Core.Cars;

/// <summary>Whoever crosses the finish line is glad of it.</summary>
public sealed class FinishCheerSystem(IReadOnlyList<CarScope> cars) : ICarFinishTrackSubsystem
{
    readonly VehicleRigController[] rigs = [.. cars.Select(car => car.Resolve<VehicleRigController>())];

    public void OnCarFinish(CarRaceData carRaceData) =>
        rigs[carRaceData.CarIdentityData.Index].ActiveVehicleRig?.GetFeature<RiderPose>()?.Cheer();
}
