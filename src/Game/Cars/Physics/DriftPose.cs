using Dova.Engine;

namespace Dova.CarPhysics;

/// <summary>Turns what is seen of a car to the side as it slides. The physical body doesn't turn with it.</summary>
sealed class DriftPose
{
    /// <summary>Steering against the drift swings the body so far over to the other side.</summary>
    const float CounterSwing = -0.5f;

    float targetDriftAngle;
    float currentDriftAngle;
    float driftDampingSpeed;
    float driftResistanceDampingSpeed;

    /// <summary>The slide is measured from one frame to the next: the first one has no frame before it.</summary>
    Vector3? prevInertiaPos;

    public bool IsActive { get; set; }

    public float MaxAngle { get; set; }

    public float Value { get; private set; }

    public bool IsDrifting { get; private set; }

    public void Activate()
    {
        if (!IsActive && currentDriftAngle == 0)
            prevInertiaPos = null;
        IsActive = true;
    }

    public void Reset()
    {
        targetDriftAngle = currentDriftAngle = 0;
        driftDampingSpeed = driftResistanceDampingSpeed = 0;
        Value = 0;
        prevInertiaPos = null;
        IsDrifting = false;
    }

    public void Update(CarController car, float frame)
    {
        if ((!IsActive && currentDriftAngle == 0) || frame <= 0)
            return;
        var config = car.PhysicsConfig;
        var point = InertiaPoint(car);
        var up = car.Transform.Up;
        var forward = car.Transform.Forward;
        var slide = Angles.Signed(forward, Vectors.ProjectOnPlane((point - (prevInertiaPos ?? point)) / frame, up), up);
        prevInertiaPos = point;

        var angle = targetDriftAngle - slide;
        angle -= MathF.Sign(angle) * Math.Min(MathF.Abs(angle), config.DriftInertiaAngleResistance);
        angle = targetDriftAngle = Math.Clamp(angle * config.DriftAngleBoost, -MaxAngle, MaxAngle);
        if (car.Speed > config.MinDriftSpeed)
            currentDriftAngle = Approach(car, angle, frame);

        car.Root.LocalRotation = Rotations.Euler(0, currentDriftAngle, 0);
        Value = Vector3.Dot(forward, car.Root.Right);
        IsDrifting = car.Speed > config.MinDriftSpeed && MathF.Abs(Value) > config.DriftStateThresh;
    }

    static Vector3 InertiaPoint(CarController car) => car.Transform.TransformPoint(car.PhysicsConfig.DriftInertiaPointOffset);

    float Approach(CarController car, float angle, float frame)
    {
        var config = car.PhysicsConfig;
        var (wanted, time) = (0f, config.DriftStabilizationDamping);
        if (IsActive && car.IsFullyGrounded)
        {
            if (angle * car.SteeringAngle < 0)
            {
                targetDriftAngle = -angle;
                wanted = CounterSwing * angle;
            }
            else
            {
                (wanted, time) = (angle, config.DriftDamping);
            }
        }
        var next = Smooth.Damp(currentDriftAngle, wanted, ref driftDampingSpeed, time, frame);
        next = Smooth.Damp(next, 0, ref driftResistanceDampingSpeed, config.DriftResistanceDamping, frame);
        // Two dampings never meet zero by themselves.
        return !IsActive && MathF.Abs(next) < 0.01f ? 0 : next;
    }
}
