using Dova.CarPhysics;
using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>How a car drives while it is this vehicle. What is left out stays as the car has it.</summary>
public sealed class VehicleRigConfig : Asset
{
    /// <summary>It leaves the road and flies where it is steered.</summary>
    public bool UseFreeFly;
    public CarPhysicsConfig? PhysicsConfigOverride;
    public NitroConfigOverrideData? NitroConfigOverride;
}
