using Dova.Core.Levels;

namespace Dova.Core.Cars;

/// <summary>Whoever crosses the finish line is glad of it.</summary>
public sealed class FinishCheerSystem(IReadOnlyList<CarScope> cars) : ICarFinishTrackSubsystem
{
    public void OnCarFinish(CarRaceData carRaceData) =>
        cars[carRaceData.CarIdentityData.Index].Resolve<VehicleRigController>().ActiveVehicleRig?.GetFeature<RiderPose>()?.Cheer();
}
