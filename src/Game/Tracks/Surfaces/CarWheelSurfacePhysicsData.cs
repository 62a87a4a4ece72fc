namespace Dova.CarPhysics;

/// <summary>How much of its top speed a car reaches on a kind of ground.</summary>
public sealed class CarWheelSurfacePhysicsData
{
    /// <summary>None stands for ground that says nothing.</summary>
    public WheelSurfaceMaterial? WheelSurfaceMaterial;
    public float SpeedFactor = 1;
}
