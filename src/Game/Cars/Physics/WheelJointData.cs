namespace Dova.CarPhysics;

/// <summary>A wheel of a car and what it is for.</summary>
public struct WheelJointData
{
    public RaycastWheel Wheel;
    public bool IsAccelerating;
    public bool IsBraking;
}
