using Dova.CarPhysics;
using Dova.Core.Cars;

namespace Dova.Core.Levels;

/// <summary>How far along the track a car is, and was a frame ago.</summary>
public sealed class CarTriggerData(CarScope car)
{
    public CarTrackController TrackController { get; } = car.Resolve<CarTrackController>();
    public CarController CarController { get; } = car.Resolve<CarController>();
    public CarIdentityData CarIdentityData { get; } = car.Resolve<CarIdentityData>();
    public float PreviousTrackPosition { get; set; }
    public float CurrentTrackPosition { get; set; }
}
