using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;
using VellPhysics.Common;

namespace Dova.CarPhysics;

/// <summary>
/// Drives the one body of a car along the ground: pushes and brakes it through its wheels, keeps it upright and turns what is seen
/// of it in a drift. Where on the road it rides is up to <see cref="CarTrackController"/>.
/// </summary>
[ExecutionOrder(CarStep.Body)]
public sealed class CarController : Component, IContactListener
{
    /// <summary>After so long on the ground the way between two steps needs no looking at.</summary>
    const float DiscreteModeGroundedTimeThresh = 0.5f;

    /// <summary>How deep the springs are pressed by the car's own weight.</summary>
    const float RestCompression = 0.04f;

    /// <summary>Slower than this the slope is read from the body, not from its motion.</summary>
    const float SlopeMinRigidbodySqrSpeedThresh = 0.01f;

    /// <summary>Additive. Whoever changes the top speed adds a share of his own and takes it away again.</summary>
    [NotAuthored] public float MaxSpeedBoost;

    [Authored] internal CarPhysicsConfig defaultConfig = null!;
    [Authored] internal RigidBody? rigidBody;
    [Authored] internal Transform? centerOfMass;
    [Authored] internal Transform root = null!;
    [Authored] internal WheelJointData[] wheelJoints = [];

    readonly DriftPose drift = new();
    RaycastWheel[] wheels = [];
    CarPhysicsConfig config = null!;
    PidQuaternionController rollStabilizationPidController = null!;
    WheelSurfaceMaterial? currentSurfaceMaterial;
    Vector3 prevVelocity;
    Vector3 groundNormal = Vector3.UnitY;
    float surfaceMaterialSpeedFactor = 1;
    float slopeSpeedModificator;
    float slopeSpeedModificatorVelocity;
    float targetSpeed;
    float brakeProgress;
    float overMaxSpeedDecelerationProgress;
    float fullyGroundedTime;
    float wheelPower;
    float wheelBrakePower;
    float steeringAngle;
    bool useWheelsForces = true;

    /// <summary>The car came down, or hit something in the air, with so many metres a second.</summary>
    public event Action<float>? Landed;

    public float Speed { get; private set; }

    public float ForwardSpeed { get; private set; }

    /// <summary>In the body's own axes.</summary>
    public Vector3 Acceleration { get; private set; }

    public bool IsGrounded { get; private set; }

    /// <summary>Every wheel is on the ground.</summary>
    public bool IsFullyGrounded { get; private set; }

    /// <summary>Degrees, uphill positive.</summary>
    public float SlopeAngle { get; private set; }

    public float AccelerationInput { get; internal set; }

    public float SteeringInput { get; private set; }

    public float SteeringAngle
    {
        get => steeringAngle;
        private set
        {
            steeringAngle = value;
            foreach (var wheel in Wheels)
                wheel.SteeringAngle = value;
        }
    }

    /// <summary>How far the drift turns the body to the side: -1 to 1.</summary>
    public float DriftValue => drift.Value;

    public bool IsDrifting => drift.IsDrifting;

    public float MaxDriftAngle { get => drift.MaxAngle; set => drift.MaxAngle = value; }

    public float DriftStateThresh => config.DriftStateThresh;

    public float MaxSteerAngle => config.MaxSteerAngle;

    /// <summary>Without boosts.</summary>
    public float MaxSpeed => (config.MaxSpeed + slopeSpeedModificator) * surfaceMaterialSpeedFactor;

    public float InstantMaxSpeed => Math.Max(0, MaxSpeed + MaxSpeedBoost);

    public CarPhysicsConfig PhysicsConfig => config;

    /// <summary>How far above a level road the car rides.</summary>
    public float RestHeight => Wheels.Length > 0 ? Wheels[0].Reach - RestCompression - Wheels[0].Transform.LocalPosition.Y : 0;

    public RigidBody RigidBody => rigidBody ??= Owner.GetComponentInParent<RigidBody>(includeInactive: true)!;

    /// <summary>What is seen of the car, and its wheels, turn with this in a drift.</summary>
    public Transform Root => root;

    public RaycastWheel[] Wheels
    {
        get
        {
            if (wheels.Length != wheelJoints.Length)
                wheels = Array.ConvertAll(wheelJoints, joint => joint.Wheel);
            return wheels;
        }
    }

    public bool UseRollStabilization { get; set; }

    public bool UseWheelsForces
    {
        get => useWheelsForces;
        set
        {
            useWheelsForces = value;
            foreach (var wheel in Wheels)
                wheel.IsPhysical = value;
        }
    }

    [Inject]
    public void Construct() => ApplyConfig(defaultConfig);

    /// <summary>Drives by another configuration; none is the car's own.</summary>
    public void OverridePhysicsConfig(CarPhysicsConfig? physicsConfig) => ApplyConfig(physicsConfig ?? defaultConfig);

    public void ResetConfigOverride() => ApplyConfig(defaultConfig);

    public void UpdateAccelerationInput(float accelerationAxis) => AccelerationInput = accelerationAxis;

    /// <summary>-1 to 1 for the whole steering angle; more steers more.</summary>
    public void UpdateSteerInput(float steeringAxis)
    {
        SteeringInput = steeringAxis;
        SteeringAngle = MaxSteerAngle * steeringAxis;
    }

    public void ActivateDriftMode() => drift.Activate();

    public void DeactivateDriftMode() => drift.IsActive = false;

    /// <summary>Ends a drift on the spot: the body takes over the way it was seen to face.</summary>
    public void ResetDriftState()
    {
        RigidBody.Rotation = root.Rotation;
        root.LocalRotation = Quaternion.Identity;
        drift.Reset();
    }

    /// <summary>Stands still at once.</summary>
    public void ResetSpeed() => SetSpeed(Vector3.Zero);

    /// <summary>Rides with this velocity from now on, without turning.</summary>
    public void SetSpeed(Vector3 speed)
    {
        RigidBody.Velocity = speed;
        RigidBody.AngularVelocity = Vector3.Zero;
        foreach (var wheel in Wheels)
            wheel.ResetPhysics();
        targetSpeed = speed.Length();
        prevVelocity = speed;
    }

    void IContactListener.OnContactEnter(in Contact contact)
    {
        // A wheel that has just found the ground tells of this landing in the next step.
        if (!IsGrounded && contact.PointCount > 0 && !Array.Exists(Wheels, wheel => wheel.IsGrounded))
            Landed?.Invoke(Vectors.Project(contact.RelativeVelocity, contact[0].Normal).Length());
    }

    protected override void OnStart()
    {
        if (centerOfMass != null)
            RigidBody.CenterOfMass = centerOfMass.LocalPosition;
        groundNormal = Transform.Up;
        ApplySurface(null);
        var accelerating = 0;
        var braking = 0;
        foreach (var joint in wheelJoints)
        {
            joint.Wheel.SetBrake(1);
            accelerating += joint.IsAccelerating ? 1 : 0;
            braking += joint.IsBraking ? 1 : 0;
        }
        wheelPower = accelerating > 0 ? 1f / accelerating : 0;
        wheelBrakePower = braking > 0 ? 1f / braking : 0;
    }

    protected override void OnFixedUpdate()
    {
        var step = Time.FixedDeltaTime;
        var velocity = RigidBody.Velocity;
        FeelGround();
        if (Wheels.Length > 0 && Wheels[0].SurfaceMaterial != currentSurfaceMaterial)
            ApplySurface(Wheels[0].SurfaceMaterial);
        FeelSlope(velocity, step);
        Acceleration = Transform.InverseTransformDirection((velocity - prevVelocity) / step);
        Speed = velocity.Length();
        ForwardSpeed = Vector3.Dot(velocity, Transform.Forward);
        targetSpeed = !IsGrounded ? Speed
            : AccelerationInput > 0 ? Math.Min(targetSpeed + step * config.Acceleration, InstantMaxSpeed)
            : Math.Max(targetSpeed - step * config.BrakeDeceleration, 0);
        if (useWheelsForces)
        {
            foreach (ref readonly var joint in wheelJoints.AsSpan())
                if (joint.Wheel.IsGrounded)
                    Drive(joint, step);
            BleedSpeed(velocity, step);
        }
        if (IsGrounded && UseRollStabilization)
            StayUpright(step);
        fullyGroundedTime = IsGrounded ? fullyGroundedTime + step : 0;
        RigidBody.CollisionDetection = fullyGroundedTime >= DiscreteModeGroundedTimeThresh
            ? CollisionDetection.Discrete
            : CollisionDetection.Continuous;
        prevVelocity = velocity;
    }

    protected override void OnUpdate() => drift.Update(this, Time.DeltaTime);

    void ApplyConfig(CarPhysicsConfig applied)
    {
        config = applied;
        MaxDriftAngle = config.MaxDriftAngle;
        rollStabilizationPidController = new PidQuaternionController(config.RollStabilizationPid);
        UseRollStabilization = config.UseRollStabilization;
    }

    void ApplySurface(WheelSurfaceMaterial? material)
    {
        currentSurfaceMaterial = material;
        surfaceMaterialSpeedFactor = 1;
        foreach (var surface in config.CarWheelSurfacePhysicsData)
            if (surface.WheelSurfaceMaterial == material)
            {
                surfaceMaterialSpeedFactor = surface.SpeedFactor;
                return;
            }
    }

    void FeelGround()
    {
        var wasGrounded = IsGrounded;
        IsGrounded = false;
        IsFullyGrounded = true;
        foreach (var wheel in Wheels)
        {
            IsGrounded |= wheel.IsGrounded;
            IsFullyGrounded &= wheel.IsGrounded;
            if (wheel.IsGrounded)
                groundNormal = wheel.HitInfo.Normal;
        }
        // The wheels found the ground a step ago, and their springs have taken most of the fall since.
        if (IsGrounded && !wasGrounded)
            Landed?.Invoke(Vectors.Project(prevVelocity, groundNormal).Length());
    }

    void FeelSlope(Vector3 velocity, float step)
    {
        var level = Vectors.ProjectOnPlane(velocity, Vector3.UnitY);
        var way = level.LengthSquared() < SlopeMinRigidbodySqrSpeedThresh ? Transform.Forward : velocity;
        SlopeAngle = Angles.Between(level, way) * (velocity.Y < 0 ? -1 : 1);
        slopeSpeedModificator = Smooth.Damp(slopeSpeedModificator, config.SlopeSpeedModificatorCurve.Evaluate(SlopeAngle),
            ref slopeSpeedModificatorVelocity, config.SlopeSpeedDamping, step);
    }

    void Drive(in WheelJointData joint, float step)
    {
        var wheel = joint.Wheel;
        var forward = Vectors.Normalize(Vector3.Cross(wheel.Transform.Right, wheel.HitInfo.Normal));
        if (joint.IsAccelerating && AccelerationInput > 0)
        {
            brakeProgress = 0;
            wheel.UpdateDesiredSpeed(InstantMaxSpeed, step);
            Push(wheelPower * Math.Max(0, targetSpeed - Speed));
        }
        else if (joint.IsBraking && AccelerationInput <= 0)
        {
            brakeProgress = config.BrakeSpeed.Evaluate(ForwardSpeed);
            Push(-(1 - brakeProgress) * wheelBrakePower * Math.Max(0, Speed - targetSpeed));
        }
        wheel.SetBrake(brakeProgress);

        // Where the tyre meets the road: pushed up at the wheel's mount, a starting bike would stand on its nose.
        void Push(float change) => RigidBody.AddForceAtPosition(forward * change, wheel.HitInfo.Point, ForceMode.VelocityChange);
    }

    /// <summary>A car that is too fast, after a boost or down a slope, comes back to its top speed softly.</summary>
    void BleedSpeed(Vector3 velocity, float step)
    {
        if (!IsGrounded)
        {
            overMaxSpeedDecelerationProgress = 0;
            return;
        }
        if (Speed <= InstantMaxSpeed)
            return;
        overMaxSpeedDecelerationProgress += step * config.OverMaxSpeedDecelerationRate;
        var share = Numbers.Clamp01(overMaxSpeedDecelerationProgress) * TunedStep.Share(step);
        var speed = Numbers.Lerp(Speed, InstantMaxSpeed, share);
        RigidBody.Velocity = Vectors.Normalize(velocity) * speed;
    }

    void StayUpright(float step)
    {
        rollStabilizationPidController.Kd = config.RollStabilizationPid.Z * TunedStep.Share(step);
        var rotation = RigidBody.Rotation;
        var upright = Rotations.Look(Transform.Forward, groundNormal);
        RigidBody.AddTorque(rollStabilizationPidController.ComputeRequiredAngularAcceleration(rotation, upright,
            RigidBody.AngularVelocity, step), ForceMode.Acceleration);
    }
}
