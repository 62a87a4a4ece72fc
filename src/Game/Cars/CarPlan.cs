/*
 * Holds the numbers from which CarTemplate builds a car: mass, collision box and centre of mass
 * for the body, and a WheelPlan for each wheel. Nothing is computed here. CarTemplate copies the
 * values one by one, so a new field has no effect until it is copied there too.
 */
using Dova.CarPhysics;
using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>The physical shape of a car: what its template is made from.</summary>
[NeedsItsFile]
public sealed class CarPlan : Asset
{
    public CarPhysicsConfig Physics = null!;
    public float Mass;
    public Vector3 BoxSize;
    public Vector3 BoxCenter;
    public Vector3 CenterOfMass;
    public float MaxAngularSpeed;
    [NotEmpty] public WheelPlan[] Wheels = [];
}

/// <summary>A wheel; see <see cref="RaycastWheel"/> for its values.</summary>
public sealed class WheelPlan
{
    public string Name = "";
    /// <summary>
    /// Relative to the car's Root object, under which the wheel is hung.
    /// </summary>
    public Vector3 Position;
    public bool IsSteering;
    public bool IsAccelerating = true;
    public bool IsBraking = true;
    public float Radius;
    public float RestDistance;
    public float SpringForce;
    public float SpringDamping;
    public float Friction;
    public AnimationCurve SlipCurve = new();
    public float UncompressionForceMultiplier;
    public float StaticFrictionFactor;
    public float SlipDesiredSpeedReachTime;
    public float SlipDesiredSpeedLossThresh;
    public float SlipStopThresh;
}
