using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Core.Cars;

/// <summary>
/// Flips, rolls and spins what is seen of a vehicle in the air, and sets it straight before it comes down. The car's body knows
/// nothing of it. Degrees, metres and seconds.
/// </summary>
public sealed partial class RigSpinTrickFeature : RigFeatureBase
{
    public const float FullRotation = 360;

    /// <summary>With no more than this left to turn a trick counts, and the next may begin.</summary>
    const float UnlockRotation = 70;
    const float KickStartProgress = 0.1f;

    /// <summary>So much sooner than it lands a vehicle is level.</summary>
    const float LevelBefore = 0.05f;

    /// <summary>Seconds of the flight that are looked ahead, and the pieces in which its bow is followed.</summary>
    const float Foresight = 0.5f, ForesightStep = 0.1f;

    /// <summary>What turns; at rest it sits on its parent.</summary>
    public Transform spinRoot = null!;

    /// <summary>Marks the middle of the turn.</summary>
    public Transform pivot = null!;
    public LayerMask groundLayerMask;

    /// <summary>As late as this speed allows, a vehicle that would come down askew is levelled.</summary>
    public float pitchAlignSpeed = 540;
    public float spinReturnDamping = 3;
    public float spinAcceleration = 540;
    public float spinDeceleration = 360;

    /// <summary>Factor on the speed of a turn by its progress.</summary>
    public AnimationCurve velocityCurve = new();
    public float returnDuration = 1;
    public float positionReturnSmoothTime = 0.35f;

    /// <summary>Over the last degrees the vehicle is drawn upright, whatever mixed turns have made of it.</summary>
    public float ghostCorrectionDegrees = 90;
    public float ghostCorrectionSpeed = 360;
    public float kickStartMultiplier = 10;
    public bool projectYawPivotToSpinAxis = true;
    public Vector3 crashPivotOffset;

    SpinChannel yawChannel, pitchChannel, rollChannel;
    Vector3 startPivotOffset;
    bool isSpinning, wasGrounded, aligningToLanding, isInAir, isFinished, isCrashed;
    TrickData? currentTrickData;

    public event Action<TrickData>? SpinStarted;

    /// <summary>Of a trick that was completed.</summary>
    public event Action<TrickData>? SpinFinished;

    /// <summary>No further turn is taken on.</summary>
    public bool IsLocked { get; private set; }

    public float SpinTargetVelocityMultiplier { get; set; } = 1;

    /// <summary>The road comes near within half a second.</summary>
    public bool IsLanding => float.IsFinite(TimeToLanding());

    float TotalBudget => yawChannel.Budget + pitchChannel.Budget + rollChannel.Budget;

    public override void Initialize(RigContext context)
    {
        base.Initialize(context);
        startPivotOffset = pivot.LocalPosition;
    }

    /// <summary>Gives whether the turn was taken on.</summary>
    public bool DoSpin(TrickConfig trickConfig)
    {
        if (IsLocked || isCrashed)
            return false;
        isFinished = false;
        isSpinning = IsLocked = true;
        BeginSpin(trickConfig);
        return true;
    }

    /// <summary>Goes on with what the vehicle that was ridden until now has begun.</summary>
    public void TransferState(RigSpinTrickFeature source)
    {
        spinRoot.SetLocalPose(source.spinRoot.LocalPosition, source.spinRoot.LocalRotation);
        (yawChannel, pitchChannel, rollChannel) = (source.yawChannel, source.pitchChannel, source.rollChannel);
        (isSpinning, IsLocked, isFinished, isCrashed) = (source.isSpinning, source.IsLocked, source.isFinished, source.isCrashed);
        (wasGrounded, aligningToLanding, isInAir) = (source.wasGrounded, source.aligningToLanding, source.isInAir);
        lastPivotProjectionAxis = source.lastPivotProjectionAxis;
        (currentTrickData, source.currentTrickData) = (source.currentTrickData, null);
    }

    public override void LateUpdate()
    {
        var frame = Time.DeltaTime;
        var isGrounded = carController.IsFullyGrounded;
        if (wasGrounded && !isGrounded)
            OnTakeoff();
        else if (isGrounded && !wasGrounded)
            OnLanded();
        wasGrounded = isGrounded;

        if (isSpinning)
        {
            if (isInAir)
                TickSpin(frame);
        }
        else
        {
            Settle(frame);
        }
        pivot.LocalPosition = isCrashed ? crashPivotOffset : startPivotOffset;
    }

    public override void OnDamage(DamageData damageData)
    {
        isCrashed = true;
        StopSpin();
        SnapToNeutral();
    }

    public override void OnRecover() => isCrashed = false;

    public override void ResetOnRespawn()
    {
        StopSpin();
        isInAir = false;
        SnapToNeutral();
        pivot.LocalPosition = startPivotOffset;
    }

    /// <summary>A vehicle may be changed to in the air, where it has missed the take-off.</summary>
    public override void OnEnable() => (wasGrounded, isCrashed) = (true, false);

    public override void OnDisable() => ResetOnRespawn();

    void BeginSpin(TrickConfig config)
    {
        isReturningToNeutral = false;
        currentTrickData = new TrickData(config);
        var speed = (config.Duration > 0 ? FullRotation / config.Duration : FullRotation) * SpinTargetVelocityMultiplier;
        if (config.SpinAxis is TrickSpinAxis.YawLeft or TrickSpinAxis.PitchDown or TrickSpinAxis.RollLeft)
            speed = -speed;
        if (config.SpinAxis is TrickSpinAxis.PitchUp or TrickSpinAxis.PitchDown)
            pitchChannel.Add(FullRotation, Vector3.UnitX, speed);
        else if (config.SpinAxis is TrickSpinAxis.RollLeft or TrickSpinAxis.RollRight)
            rollChannel.Add(FullRotation, Vector3.UnitZ, speed);
        else
            yawChannel.Add(FullRotation, Vector3.UnitY, config.SpinAxis == TrickSpinAxis.None ? 0 : speed);
        SpinStarted?.Invoke(currentTrickData);
    }

    void OnTakeoff() => (aligningToLanding, isInAir) = (false, true);

    void OnLanded()
    {
        StopSpin();
        isInAir = false;
        spinRoot.LocalPosition = Vector3.Zero;
        ReturnToNeutral();
    }

    /// <summary>A trick that is still turning has failed.</summary>
    void StopSpin()
    {
        yawChannel.Reset();
        pitchChannel.Reset();
        rollChannel.Reset();
        isSpinning = IsLocked = aligningToLanding = false;
        lastPivotProjectionAxis = Vector3.Zero;
        currentTrickData?.IsTrickActive.Value = false;
    }

    void TickSpin(float frame)
    {
        var timeLeft = TimeToLanding();
        AssistLanding(timeLeft);
        TickChannel(ref yawChannel, frame);
        TickChannel(ref pitchChannel, frame);
        TickChannel(ref rollChannel, frame);
        IsLocked = LockedBudget() > 0;
        if (!isFinished && currentTrickData is { IsComplete: true })
        {
            isFinished = true;
            SpinFinished?.Invoke(currentTrickData);
        }
        isSpinning = TotalBudget > 0;
        if (currentTrickData is { IsTrickActive.Value: true } trick)
        {
            const float Counted = FullRotation - UnlockRotation;
            if (IsLocked || !aligningToLanding)
                trick.Progress.Value = Math.Max(0, (Counted - LockedBudget()) / Counted);
            trick.IsTrickActive.Value = IsLocked;
        }

        if (!isSpinning)
            ReturnToNeutral();
        else if (aligningToLanding)
            TurnForLanding(timeLeft, frame);
        else
            TurnFreely(frame);
    }

    /// <summary>Just before it lands a spin is brought to a whole turn; a flip or a roll that won't be done in time is given up.</summary>
    void AssistLanding(float timeLeft)
    {
        if (aligningToLanding || timeLeft > Angles.Between(Vector3.UnitY, Vector3.Transform(Vector3.UnitY, spinRoot.LocalRotation)) / pitchAlignSpeed)
            return;
        aligningToLanding = true;
        yawChannel.Budget = Math.Min(yawChannel.Budget, FullRotation - yawChannel.CumulativeAngle % FullRotation);
        if (pitchChannel.Budget > UnlockRotation)
            currentTrickData?.IsTrickActive.Value = false;
        pitchChannel.Budget = rollChannel.Budget = 0;
    }

    void TickChannel(ref SpinChannel channel, float frame)
    {
        var (target, acceleration) = (0f, spinDeceleration);
        if (channel.Budget > 0)
        {
            target = channel.TargetVelocity * (velocityCurve.Keys.Length > 0 ? velocityCurve.Evaluate(channel.Progress) : 1);
            acceleration = spinAcceleration * (channel.Progress < KickStartProgress ? kickStartMultiplier : 1);
        }
        channel.Velocity = Numbers.MoveTowards(channel.Velocity, target, acceleration * frame);
    }

    float LockedBudget()
    {
        return Of(yawChannel) + Of(pitchChannel) + Of(rollChannel);

        static float Of(in SpinChannel channel) => channel.Budget > UnlockRotation ? channel.Budget : 0;
    }

    /// <summary>Seconds until the vehicle is to be level; infinite while no road comes near.</summary>
    float TimeToLanding()
    {
        var (place, velocity) = (carController.RigidBody.Position, carController.RigidBody.Velocity);
        for (var time = 0f; time < Foresight; time += ForesightStep)
        {
            var way = (velocity + PhysicsWorld.Gravity * (ForesightStep / 2)) * ForesightStep;
            if (PhysicsWorld.Raycast(place, Vectors.Normalize(way), way.Length(), groundLayerMask, out var hit))
                return Math.Max(0, time + ForesightStep * hit.Distance / way.Length() - LevelBefore);
            place += way;
            velocity += PhysicsWorld.Gravity * ForesightStep;
        }
        return float.PositiveInfinity;
    }
}
