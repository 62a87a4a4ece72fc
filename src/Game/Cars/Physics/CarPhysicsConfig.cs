using Dova.Engine;

namespace Dova.CarPhysics;

/// <summary>How a vehicle drives. Metres a second, degrees and seconds; gains are kp, ki, kd.</summary>
[NeedsItsFile]
public sealed class CarPhysicsConfig : Asset
{
    public float MaxSteerAngle;
    public float MaxSpeed;

    /// <summary>Top speed gained or lost by the slope in degrees, uphill positive.</summary>
    public AnimationCurve SlopeSpeedModificatorCurve = new();
    public float SlopeSpeedDamping;

    /// <summary>How fast a car that is over its top speed comes to lose the surplus.</summary>
    public float OverMaxSpeedDecelerationRate = 0.1f;
    public float Acceleration;
    public float BrakeDeceleration;

    /// <summary>From 1 at rest, where brakes hold, down to 0, where the car rolls out, by forward speed.</summary>
    public AnimationCurve BrakeSpeed = new();
    public bool UseRollStabilization;
    public Vector3 RollStabilizationPid;

    public float MaxDriftAngle;
    public float MinDriftSpeed;

    /// <summary>The point of the car whose motion tells how much it slides.</summary>
    public Vector3 DriftInertiaPointOffset;
    public float DriftDamping;
    public float DriftAngleBoost;
    public float DriftResistanceDamping;

    /// <summary>Slides of less than this angle don't count.</summary>
    public float DriftInertiaAngleResistance;
    public float DriftStabilizationDamping;

    /// <summary>From this share of a full sideways turn on the car counts as drifting.</summary>
    public float DriftStateThresh;

    public CarWheelSurfacePhysicsData[] CarWheelSurfacePhysicsData = [];
}
