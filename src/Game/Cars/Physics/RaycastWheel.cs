using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.CarPhysics;

/// <summary>
/// A wheel without a body of its own: it feels the ground with a ray, carries the car on a spring and grips sideways.
/// </summary>
[ExecutionOrder(CarStep.Wheels)]
public sealed class RaycastWheel : Component
{
    public float radius;
    public LayerMask mask;

    /// <summary>Sideways grip: the newtons for each metre a second of sliding, over one tuned step.</summary>
    public float friction;

    /// <summary>Grip left by how much of the motion is sliding, 0 to 1.</summary>
    public AnimationCurve slipCurve = new();

    /// <summary>The push of the spring when it is pressed in by its whole rest distance, in metres a second squared.</summary>
    public float springForce;
    public float springDamping;

    /// <summary>Seconds in which the wheel in the picture comes down after it left the ground.</summary>
    public float suspensionVisualRelaxDamping = 0.1f;
    public float restDistance;

    /// <summary>Share of the spring's last push that is given once more when the wheel leaves the ground.</summary>
    public float uncompressionForceMultiplier;

    /// <summary>How steep a ground still holds a braking car fully.</summary>
    public float staticFrictionFactor;
    public float slipDesiredSpeedReachTime;
    public float slipDesiredSpeedLossThresh;
    public float slipStopThresh;
    public RigidBody? carRigidbody;
    public Transform? steeringVisualRoot;
    public Transform? rotationVisualRoot;

    [Authored] bool isPhysical = true;
    [Authored] bool isSteering;

    Transform bodyRoot = null!;
    Collider? currentGroundCollider;
    Vector3 suspensionForce;
    RaycastHit hitInfo;
    float smoothedSpringCompression;
    float steeringAngle;
    float brakeMultiplier;
    float desiredSpeed;
    float desiredSpeedTime;

    /// <summary>Whether it pushes the car, or only looks.</summary>
    public bool IsPhysical { get => isPhysical; set => isPhysical = value; }

    public bool IsSteeringWheel { get => isSteering; set => isSteering = value; }

    public float RestDistance => restDistance;

    public bool IsGrounded { get; private set; }

    public RaycastHit HitInfo => hitInfo;

    public float SpringCompression { get; private set; }

    public float SpringOverCompression => MathF.Abs(SpringCompression) > restDistance ? SpringCompression - restDistance : 0;

    /// <summary>How much faster the tyre turns than the ground passes, in metres a second.</summary>
    public float SlipSpeed { get; private set; }

    /// <summary>How fast the tyre turns, in metres a second at its tread.</summary>
    public float TreadSpeed => LocalPhysicsVelocity.Z + SlipSpeed;

    /// <summary>Of the car at the contact point.</summary>
    public Vector3 WorldVelocity { get; private set; }

    /// <summary>The same along the wheel's own axes.</summary>
    public Vector3 LocalPhysicsVelocity { get; private set; }

    public Vector3 LocalVisualVelocity { get; private set; }

    /// <summary>What the wheel rolls on; none in the air.</summary>
    public WheelSurfaceMaterial? SurfaceMaterial { get; private set; }

    /// <summary>Degrees to the right. Follows the car, whatever way its body is turned by a drift.</summary>
    public float SteeringAngle
    {
        get => steeringAngle;
        set
        {
            steeringAngle = value;
            Transform.LocalRotation = Rotations.Euler(0, (isSteering ? value : 0) - bodyRoot.LocalEulerAngles.Y, 0);
        }
    }

    /// <summary>How far below its own place the wheel feels the ground.</summary>
    public float Reach => 2 * radius + restDistance;

    /// <summary>From 0 (rolls freely) to 1 (held).</summary>
    public void SetBrake(float brake) => brakeMultiplier = Numbers.Clamp01(brake);

    /// <summary>The speed that the motor asks for in this step.</summary>
    public void UpdateDesiredSpeed(float desiredSpeed, float dt)
    {
        this.desiredSpeed = desiredSpeed;
        desiredSpeedTime += dt;
    }

    public void ResetPhysics()
    {
        desiredSpeedTime = 0;
        SlipSpeed = 0;
        suspensionForce = Vector3.Zero;
    }

    protected override void OnCreate()
    {
        carRigidbody ??= Owner.GetComponentInParent<RigidBody>(includeInactive: true);
        bodyRoot = Transform.Parent!;
    }

    protected override void OnFixedUpdate()
    {
        var up = Transform.Up;
        IsGrounded = PhysicsWorld.Raycast(Transform.Position, -up, Reach, mask, out hitInfo);
        WorldVelocity = IsGrounded ? carRigidbody!.GetPointVelocity(hitInfo.Point) : carRigidbody!.Velocity;
        LocalPhysicsVelocity = Transform.InverseTransformDirection(WorldVelocity);
        if (IsGrounded)
            Roll(up);
        else
            Fly();
        ConsumeDesiredSpeed();
    }

    protected override void OnUpdate()
    {
        if (steeringVisualRoot != null)
            PlaceVisual(steeringVisualRoot);
        if (rotationVisualRoot != null)
            rotationVisualRoot.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitX, TreadSpeed / radius * Time.DeltaTime);
    }

    void Roll(Vector3 up)
    {
        SpringCompression = Reach - hitInfo.Distance;
        if (isPhysical)
        {
            ApplySuspension(up);
            ApplyGrip();
            if (brakeMultiplier > 0)
                ApplyStaticFriction();
        }
        if (hitInfo.Collider != currentGroundCollider)
        {
            currentGroundCollider = hitInfo.Collider;
            SurfaceMaterial = currentGroundCollider!.GetComponent<WheelSurface>()?.SurfaceMaterial;
        }
        SlipSpeed = MeasureSlip(LocalPhysicsVelocity.Z);
    }

    void Fly()
    {
        if (suspensionForce.LengthSquared() >= 1e-10f)
        {
            carRigidbody!.AddForceAtPosition(suspensionForce * uncompressionForceMultiplier, Transform.Position, ForceMode.Acceleration);
            suspensionForce = Vector3.Zero;
        }
        SpringCompression = 0;
        desiredSpeedTime = 0;
        SlipSpeed = 0;
        SurfaceMaterial = null;
        currentGroundCollider = null;
    }

    void ApplySuspension(Vector3 up)
    {
        // A drift turns what is seen of the car, and its wheels with it. Felt and pushed there, beside its middle, the car would shake.
        var place = Transform.LocalPosition;
        var straight = Vector3.Transform(place, Quaternion.Inverse(bodyRoot.LocalRotation));
        var way = bodyRoot.TransformDirection(straight - place);
        var point = hitInfo.Point + way;
        var compression = SpringCompression - Vector3.Dot(way, hitInfo.Normal) / Vector3.Dot(up, hitInfo.Normal);
        var push = compression * springForce / restDistance - Vector3.Dot(up, carRigidbody!.GetPointVelocity(point)) * springDamping;
        suspensionForce = up * push;
        carRigidbody!.AddForceAtPosition(suspensionForce, point, ForceMode.Acceleration);
    }

    void ApplyGrip()
    {
        var speed = WorldVelocity.Length();
        if (speed <= 0)
            return;
        // A braking car slides as a whole, whatever way its front wheel points.
        var right = brakeMultiplier > 0 ? carRigidbody!.Transform.Right : Transform.Right;
        var slide = Vector3.Dot(right, WorldVelocity);
        var grip = slipCurve.Evaluate(MathF.Abs(slide) / speed);
        carRigidbody!.AddForceAtPosition(right * (-slide * grip * friction / TunedStep.Seconds), hitInfo.Point);
    }

    void ApplyStaticFriction()
    {
        var steepness = Vector3.Dot(Vectors.Normalize(suspensionForce), Vector3.UnitY);
        var hold = staticFrictionFactor == 1 ? 0 : Numbers.Clamp01(steepness / (1 - staticFrictionFactor)) * brakeMultiplier;
        var slopePush = Vectors.ProjectOnPlane(suspensionForce, Vector3.UnitY);
        carRigidbody!.AddForceAtPosition((slopePush + WorldVelocity) * -hold, hitInfo.Point, ForceMode.Acceleration);
    }

    float MeasureSlip(float forwardSpeed)
    {
        if (desiredSpeed <= 0 || forwardSpeed >= slipStopThresh)
            return 0;
        var reached = slipDesiredSpeedReachTime > 0 ? Numbers.Clamp01(desiredSpeedTime / slipDesiredSpeedReachTime) : 1;
        var slip = desiredSpeed * reached - forwardSpeed;
        return slip > slipDesiredSpeedLossThresh ? slip : 0;
    }

    /// <summary>The motor's wish lasts one step; a step without one ends the wheel's spinning up.</summary>
    void ConsumeDesiredSpeed()
    {
        if (desiredSpeed != 0)
        {
            desiredSpeed = 0;
            return;
        }
        desiredSpeedTime = 0;
        SlipSpeed = 0;
    }

    void PlaceVisual(Transform visual)
    {
        LocalVisualVelocity = visual.InverseTransformDirection(WorldVelocity);
        smoothedSpringCompression = suspensionVisualRelaxDamping > 0 && !IsGrounded
            ? Numbers.Lerp(smoothedSpringCompression, SpringCompression, Time.DeltaTime / suspensionVisualRelaxDamping)
            : SpringCompression;
        var drop = restDistance - smoothedSpringCompression + radius + SpringOverCompression;
        visual.SetLocalPose(new Vector3(0, -drop, 0), Rotations.Euler(0, isSteering ? 0 : -Transform.LocalEulerAngles.Y, 0));
    }
}
