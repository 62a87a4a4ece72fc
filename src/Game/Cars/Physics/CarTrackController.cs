using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;
using Dova.Tracks;
using VellPhysics.Common;
using Weftline;

namespace Dova.CarPhysics;

/// <summary>
/// Holds a car on the race track. Drivers never push a car: they move the place across the road that it strives for. In track space
/// x runs across the road, y above it and z along it.
/// </summary>
[ExecutionOrder(CarStep.Track)]
public sealed class CarTrackController : Component, IContactListener
{
    /// <summary>Walls touched from further ahead or below than this don't steer.</summary>
    const float CollisionFilterDotThresh = 0.2f;

    /// <summary>Deeper below the road the car has left it.</summary>
    const float OnTrackMinY = -4;
    const float FreeFlyMinHeight = 2;
    const float FreeFlyMinHeightGainSpeed = 2;

    /// <summary>The turning along the track is whole up to this height.</summary>
    const float FullTorqueHeight = 1;

    /// <summary>Metres a second at which a car comes back to the road from beside it: whom a push has thrown there would leap otherwise.</summary>
    const float ReturnSpeed = 20;

    /// <summary>A car that is set down further from its known place on the track than this was carried off.</summary>
    const float KnownPlaceTolerance = 3;

    [Authored] internal CarController car = null!;

    TrackCache trackCache = null!;
    CarTrackPhysicsConfig? physicsConfig;

    PidQuaternionController rotationController = null!;
    PID steeringPid = null!;
    PID pidX = null!;
    PID pidFly = null!;
    PID pidFreeFlyAside = null!;
    PID pidFreeFlyUp = null!;

    TrackCacheData currentTrackPoint;
    Matrix4x4 trackMatrix = Matrix4x4.Identity;
    RacetrackSegment? targetSegment;
    Vector3 trackForward = Vector3.UnitZ;
    Vector3 trackUp = Vector3.UnitY;
    Vector3 trackRight = Vector3.UnitX;

    Vector2 trackControlOffset;
    bool hasInput;
    bool lockSteeringInputByCollision;

    float inAirTime;
    bool lastGroundState;
    float flyStartPoint;
    float flyDistance;
    float flyStartY;
    float currentFreeFlyMinHeight;
    float freeFlyTargetSpeed;
    Vector3 freeFlyTargetTrackPosition;
    Vector3 freeFlyTargetTrackVelocity;
    Vector3 currentFlyVelocityDamp;
    float destabilizationTimer;
    bool useFreeFly;

    /// <summary>Where the car is on the track; keeps its last value while the car is off it.</summary>
    public Vector3 TrackPosition { get; private set; }

    /// <summary>Metres along the track from there to the car: the place moves in steps of half a metre.</summary>
    public float AheadOfPlace => Vector3.Dot(car.RigidBody.Position - currentTrackPoint.WorldPos,
        Vector3.TransformNormal(Vector3.UnitZ, currentTrackPoint.WorldFromSegment));

    /// <summary>The point ahead that the car strives for.</summary>
    public Vector3 TargetTrackPosition { get; private set; }

    public Vector3 TargetTrackPositionWorld { get; private set; }

    /// <summary>The piece of track at the target point.</summary>
    public RacetrackSegment? TargetSegment => targetSegment;

    public Matrix4x4 TrackMatrix => trackMatrix;

    public Vector3 TrackForward => trackForward;

    public TrackCacheData CurrentTrackPoint => currentTrackPoint;

    public bool IsOverTrack { get; private set; }

    /// <summary>Lifted by the track or flying freely; a plain jump is neither.</summary>
    public bool IsFlying { get; private set; }

    /// <summary>Nobody pushes this car aside.</summary>
    public bool SkipDestabilizationCollisionsProcessing { get; set; }

    public bool IsActive { get => Enabled; set => Enabled = value; }

    public bool UseFreeFly
    {
        get => useFreeFly;
        set
        {
            useFreeFly = value;
            car.UseWheelsForces = !value;
        }
    }

    /// <summary>Nothing holds the car just now: a push throws it about.</summary>
    public bool IsDestabilized => destabilizationTimer > 0;

    /// <summary>The paused game has steps of no length; a car that is set down meanwhile takes a usual one.</summary>
    static float Step => Time.FixedDeltaTime > 0 ? Time.FixedDeltaTime : TunedStep.Seconds;

    [Inject]
    public void Construct(TrackCache trackCache, CarTrackPhysicsConfig physicsConfig)
    {
        this.trackCache = trackCache;
        this.physicsConfig = physicsConfig;
        ResetPID();
    }

    /// <summary>The driver's wishes, given after each physics step for the next one.</summary>
    /// <param name="steeringAxis">Across the road and, for free fliers, upwards: -1 to 1.</param>
    public void UpdateInputs(float accelerationAxis, Vector2 steeringAxis, float dt)
    {
        car.AccelerationInput = accelerationAxis;
        if (!lockSteeringInputByCollision)
        {
            var gain = car.IsGrounded || useFreeFly ? physicsConfig!.ControlGain : physicsConfig!.JumpControlGain;
            var hold = car.IsDrifting ? 1 - Math.Min(MathF.Abs(car.DriftValue), 1) : 1;
            trackControlOffset += steeringAxis * (gain * dt * hold);
        }
        if (!useFreeFly)
            trackControlOffset.Y = 0;
        lockSteeringInputByCollision = false;
        hasInput = steeringAxis != Vector2.Zero || accelerationAxis != 0;
    }

    /// <summary>Strives for this place across the road and height above it from now on.</summary>
    public void UpdateTargetTrackPositionInputs(float accelerationAxis, Vector2 targetTrackPosition, float dt)
    {
        var way = targetTrackPosition - new Vector2(TargetTrackPosition.X, TargetTrackPosition.Y);
        var reach = physicsConfig!.ControlGain * dt;
        UpdateInputs(accelerationAxis, reach > 0 ? way / reach : Vector2.Zero, dt);
    }

    public void ResetInputs() => UpdateInputs(0, Vector2.Zero, 0);

    /// <summary>Whatever its driver wants, the car strives for no place on this side of a line along the road, and moves over to it.</summary>
    /// <param name="side">Where it belongs: 1 to the right of the line, -1 to the left.</param>
    /// <param name="reach">Metres that it moves over at most.</param>
    public void KeepBeside(float line, int side, float reach)
    {
        if ((trackControlOffset.X - line) * side < 0)
            trackControlOffset.X = Numbers.MoveTowards(TargetTrackPosition.X, line, reach);
    }

    /// <summary>Whether the car is let ride so far across the road here.</summary>
    public bool IsInBand(float across)
    {
        var (left, right) = Band();
        return left <= across && across <= right;
    }

    /// <summary>Where to look for the car next. Moves nothing.</summary>
    public void OverrideTrackPosition(Vector3 overrideTrackPosition) => TrackPosition = overrideTrackPosition;

    /// <summary>Sets the car down: its place on the track is known when this returns.</summary>
    public void ResetPosition(Vector3 position, Quaternion rotation, Vector3 initialSpeed)
    {
        Transform.SetPose(position, rotation);
        var wasFreeFlying = useFreeFly;
        UseFreeFly = false;
        hasInput = false;
        trackControlOffset = Vector2.Zero;
        car.SetSpeed(initialSpeed);
        ResetPID();
        currentFreeFlyMinHeight = 0;
        currentFlyVelocityDamp = Vector3.Zero;
        if (trackCache.TryGetNearest(position, out currentTrackPoint))
        {
            var local = LocalPosition(position);
            // It rides on from where it stands and not over to the middle.
            trackControlOffset.X = local.X;
            freeFlyTargetTrackPosition = new Vector3(local.X, local.Y, currentTrackPoint.Z);
            // The step that follows looks for the car near its known place, which may be the one before it was carried off.
            var known = trackCache.CalcWorldPos(TrackPosition, out _, out _);
            if (Vector3.Distance(known, position) > KnownPlaceTolerance)
                TrackPosition = freeFlyTargetTrackPosition;
        }
        OnFixedUpdate();
        UseFreeFly = wasFreeFlying;
        freeFlyTargetTrackVelocity = Vector3.Zero;
        freeFlyTargetSpeed = car.MaxSpeed;
    }

    /// <summary>Lets go of the car for a while, so that a push throws it about.</summary>
    public void Destabilize(float destabilizationTime)
    {
        destabilizationTimer = destabilizationTime;
        lockSteeringInputByCollision = true;
    }

    void IContactListener.OnContactEnter(in Contact contact) => Touch(contact);

    void IContactListener.OnContactStay(in Contact contact) => Touch(contact);

    protected override void OnEnable() => ResetPID();

    protected override void OnFixedUpdate()
    {
        var step = Step;
        IsFlying = false;
        var isLanding = car.IsGrounded && !lastGroundState;
        var flightTime = inAirTime;
        inAirTime = car.IsGrounded ? 0 : inAirTime + step;

        var position = car.RigidBody.Position;
        if (!trackCache.TryGetNearest(position, TrackPosition, out currentTrackPoint))
        {
            IsOverTrack = false;
            return;
        }
        var local = LocalPosition(position);
        LookAhead();
        var (left, right) = Band();
        KeepTargetInBand(left, right);
        if (isLanding && flightTime > physicsConfig!.ResetControlsOffsetAfterInAirTime)
            trackControlOffset = new Vector2(Math.Clamp(local.X, left, right), 0);

        var steering = steeringPid.Update(Vector3.Dot(Transform.Right, Vectors.Normalize(TargetTrackPositionWorld - position)), step);
        var border = physicsConfig!.OffTrackBorderWidth;
        IsOverTrack = useFreeFly || (local.Y > OnTrackMinY && local.X > left - border && local.X < right + border);
        if (IsOverTrack)
        {
            car.UpdateSteerInput(steering);
            TrackPosition = new Vector3(local.X, local.Y, currentTrackPoint.Z);
        }
        var sidePush = pidX.Update(TargetTrackPosition.X - local.X, step) * physicsConfig.SteeringSideForceFactor.Evaluate(car.ForwardSpeed);
        KeepInBand(position, local.X - Math.Clamp(local.X, left, right), step);
        PrepareFreeFlight(local, step);
        var flyProgress = 1f;
        if (IsOverTrack)
        {
            if (!IsDestabilized)
                Push(trackRight * sidePush);
            flyProgress = HoldHeight(position, local, step);
        }
        Align(local.Y, flyProgress, step);
        destabilizationTimer = Math.Max(0, destabilizationTimer - step);
        lastGroundState = car.IsGrounded;
    }

    /// <summary>Reads the gains anew: a remote section or the debug panel may have changed them.</summary>
    void ResetPID()
    {
        if (physicsConfig == null)
            return;
        rotationController = new PidQuaternionController(physicsConfig.RotationPid);
        steeringPid = new PID(physicsConfig.SteeringPid);
        pidX = new PID(physicsConfig.PidX);
        pidFly = new PID(physicsConfig.PidFly);
        pidFreeFlyAside = new PID(physicsConfig.PidFreeFly);
        pidFreeFlyUp = new PID(physicsConfig.PidFreeFly);
    }

    /// <summary>In the frame of the nearest point of the track.</summary>
    Vector3 LocalPosition(Vector3 position) =>
        Matrix4x4.Invert(currentTrackPoint.WorldFromSegment, out var toSegment) ? Vector3.Transform(position, toSegment) : default;

    void Push(Vector3 acceleration) => car.RigidBody.AddForce(acceleration, ForceMode.Acceleration);

    void LookAhead()
    {
        // Here and not where he steers: a rival who aims at something names no height, and who touches nothing steers nowhere.
        trackControlOffset.Y = Math.Clamp(trackControlOffset.Y, currentFreeFlyMinHeight, Math.Max(physicsConfig!.FreeFlyMaxHeight, FreeFlyMinHeight));
        TargetTrackPosition = new Vector3(trackControlOffset, currentTrackPoint.Z + physicsConfig.TargetPointZOffset);
        TargetTrackPositionWorld = trackCache.CalcWorldPos(TargetTrackPosition, out trackMatrix, out targetSegment);
        trackUp = Vector3.TransformNormal(Vector3.UnitY, trackMatrix);
        trackRight = Vector3.TransformNormal(Vector3.UnitX, trackMatrix);
        trackForward = Vector3.TransformNormal(Vector3.UnitZ, trackMatrix);
    }

    (float Left, float Right) Band()
    {
        var widening = targetSegment!.Widening;
        return (-widening.Left - physicsConfig!.TrackBaseWidth, physicsConfig.TrackBaseWidth + widening.Right);
    }

    void KeepTargetInBand(float left, float right)
    {
        if (hasInput && !IsDestabilized)
            trackControlOffset.X = Math.Clamp(trackControlOffset.X, left, right);
    }

    void KeepInBand(Vector3 position, float excess, float step)
    {
        // Who has fallen off beside the road isn't drawn in below it. He is soon set back.
        if (excess == 0 || IsDestabilized || !IsOverTrack)
        {
            currentFlyVelocityDamp = Vector3.Zero;
            return;
        }
        excess = Math.Clamp(excess, -ReturnSpeed * step, ReturnSpeed * step);
        var body = car.RigidBody;
        body.MovePosition(position - trackRight * excess);
        body.AddForce(trackRight * (-excess * TunedStep.Share(step)), ForceMode.VelocityChange);
        if (car.IsGrounded)
        {
            currentFlyVelocityDamp = Vector3.Zero;
            return;
        }
        var velocity = body.Velocity;
        body.Velocity = Smooth.Damp(velocity, Vectors.ProjectOnPlane(velocity, trackRight), ref currentFlyVelocityDamp,
            physicsConfig!.FlyVelocityDirectionDamp, step);
    }

    void PrepareFreeFlight(Vector3 local, float step)
    {
        if (!useFreeFly)
        {
            currentFreeFlyMinHeight = 0;
            freeFlyTargetTrackPosition = new Vector3(local.X, local.Y, currentTrackPoint.Z);
            freeFlyTargetSpeed = car.ForwardSpeed;
            freeFlyTargetTrackVelocity = Vector3.Zero;
            return;
        }
        freeFlyTargetTrackPosition = Smooth.Damp(freeFlyTargetTrackPosition, TargetTrackPosition, ref freeFlyTargetTrackVelocity,
            physicsConfig!.InAirControlDamping, step);
        currentFreeFlyMinHeight = Math.Min(currentFreeFlyMinHeight + FreeFlyMinHeightGainSpeed * step, FreeFlyMinHeight);
        if (car.IsGrounded)
            return;
        freeFlyTargetSpeed = car.Speed < car.InstantMaxSpeed
            ? Math.Min(freeFlyTargetSpeed + step * car.PhysicsConfig.Acceleration, car.InstantMaxSpeed)
            : Math.Max(freeFlyTargetSpeed - step * car.PhysicsConfig.BrakeDeceleration, 0);
        // Measured along the push, not along the nose: a wing that a collision has spun round would be pushed faster without end.
        var speed = Vector3.Dot(car.RigidBody.Velocity, trackForward);
        car.RigidBody.AddForce(trackForward * (freeFlyTargetSpeed - speed), ForceMode.VelocityChange);
    }

    /// <summary>Presses the car onto the track or lifts it; gives how much of a flight is over.</summary>
    float HoldHeight(Vector3 position, Vector3 local, float step)
    {
        if (useFreeFly)
        {
            // One for each way: who brakes as he closes in from the side would be pushed off his height too.
            Push(trackRight * pidFreeFlyAside.Update(freeFlyTargetTrackPosition.X - local.X, step)
                + trackUp * pidFreeFlyUp.Update(freeFlyTargetTrackPosition.Y - local.Y, step));
            flyStartPoint = 0;
            IsFlying = true;
            return 1;
        }
        if (targetSegment!.Curve.BehaviourType != TrackBehaviourType.Fly || car.IsGrounded)
        {
            if (!currentTrackPoint.Segment!.Curve.IsEmpty)
                PressDown(position, local);
            flyStartPoint = 0;
            return 1;
        }
        return Lift(local.Y, step);
    }

    void PressDown(Vector3 position, Vector3 local)
    {
        var surface = Vector3.Transform(local with { Y = 0 }, currentTrackPoint.WorldFromSegment);
        var toRoad = Vectors.Normalize(surface - position);
        var downward = -toRoad.Y;
        if (downward > 0 && local.Y > physicsConfig!.OnTrackMaxHeight)
        {
            Push(toRoad * -physicsConfig.OffTrackGravity);
            return;
        }
        var force = physicsConfig!.OnTrackDownForce - (1 - downward) * PhysicsWorld.Gravity.Length();
        Push(trackUp * (force * Numbers.Clamp01(car.ForwardSpeed / physicsConfig.OnTrackDownForceSpeed)));
    }

    float Lift(float height, float step)
    {
        if (flyStartPoint <= 0)
        {
            flyStartPoint = currentTrackPoint.Z;
            flyDistance = targetSegment!.Curve.Length;
            flyStartY = height;
            pidFly.Reset();
        }
        var progress = Math.Min((currentTrackPoint.Z - flyStartPoint) / flyDistance, 1);
        var lift = pidFly.Update(flyStartY + progress * physicsConfig!.PidFlyHeight - height, step);
        var speed = car.InstantMaxSpeed > 0 ? Vectors.ProjectOnPlane(car.RigidBody.Velocity, trackUp).Length() / car.InstantMaxSpeed : 0;
        if (speed > physicsConfig.MinFlyRelativeSpeed)
            Push(Vector3.UnitY * (lift * speed * trackUp.Y));
        IsFlying = true;
        return progress;
    }

    /// <summary>Turns a car in the air along the track.</summary>
    void Align(float height, float flyProgress, float step)
    {
        var body = car.RigidBody;
        var rotation = body.Rotation;
        var alongTrack = Rotations.Look(trackForward, trackUp);
        rotationController.Kd = physicsConfig!.RotationPid.Z * TunedStep.Share(step);
        var turn = rotationController.ComputeRequiredAngularAcceleration(rotation, alongTrack, body.AngularVelocity, step);
        if (car.IsGrounded || !IsOverTrack)
            return;
        SmoothDrag(alongTrack, rotation, physicsConfig.FlyProgressAngularDrag.Evaluate(flyProgress) * (trackUp.Y + 1) * 0.5f);
        var strength = useFreeFly || height < FullTorqueHeight ? 1
            : 1 - Math.Min((height - FullTorqueHeight) / physicsConfig.FlyTorqueMaxHeight, 1);
        body.AddTorque(turn * strength, ForceMode.Acceleration);
    }

    void SmoothDrag(Quaternion alongTrack, Quaternion rotation, float multiplier)
    {
        var gain = Math.Max(multiplier, 0) * physicsConfig!.FlyDampingGain;
        var turn = alongTrack * Quaternion.Inverse(rotation);
        var axis = Vectors.Normalize(new Vector3(turn.X, turn.Y, turn.Z));
        var angle = Angles.Wrap(2 * MathF.Acos(Math.Clamp(turn.W, -1, 1)) * Angles.ToDegrees) * Angles.ToRadians;
        var spin = car.RigidBody.AngularVelocity;
        car.RigidBody.AddTorque(gain * (axis * angle - spin) - 2 * MathF.Sqrt(gain) * spin, ForceMode.Acceleration);
    }

    void Touch(in Contact contact)
    {
        if (contact.PointCount == 0 || !car.IsGrounded || currentTrackPoint.Segment == null)
            return;
        var point = contact[0];
        var x = LocalPosition(point.Position).X;
        if (contact.OtherBody is { IsKinematic: false })
        {
            if (!SkipDestabilizationCollisionsProcessing)
                trackControlOffset.X += (TrackPosition.X >= x ? 1 : -1) * physicsConfig!.DynamicCollisionSteeringPushSpeed * Step;
            return;
        }
        var isAheadOrBelow = MathF.Abs(Vector3.Dot(Transform.Forward, point.Normal)) > CollisionFilterDotThresh
            || MathF.Abs(Vector3.Dot(Transform.Up, point.Normal)) > CollisionFilterDotThresh;
        if (isAheadOrBelow || (x - TrackPosition.X) * (trackControlOffset.X - TrackPosition.X) < 0)
            return;
        lockSteeringInputByCollision = true;
        trackControlOffset.X = (x + TrackPosition.X) * 0.5f;
    }
}
