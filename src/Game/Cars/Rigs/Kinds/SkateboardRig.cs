/*
 * Decides in each late update whether the rider pushes, then leans and steers the board to match
 * and tells the animator. WantsToPush gives the wish, from speed, slope, boost and chance, and a
 * hillock ahead holds it back. OnLateUpdate allows it only on firm ground and outside a landing. A
 * push sets the lean target to zero. Landings come by an event that is connected only while the
 * rig is enabled.
 */
using Dova.Common;
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Core.Cars;

/// <summary>A skateboard: its rider either pushes off or leans, never both, and keeps his feet on the deck before a ramp.</summary>
public sealed class SkateboardRig : VehicleRig
{
    /// <summary>Looks ahead for rising ground; for so many seconds after he saw some he doesn't push.</summary>
    public Transform hillockCheckRaycastOrigin = null!;
    public float hillockCheckRayLength = 1;
    public float hillockCooldown = 1;
    public LayerMask hillockCheckLayerMask;

    /// <summary>How fast he kicks, by forward speed.</summary>
    public AnimationCurve pushingSpeedMultiplier = AnimationCurve.Linear(0, 0.4f, 40, 1);
    public float forcePushingSlopeAngle = 5;

    /// <summary>He also pushes now and then for no reason; the ranges are seconds.</summary>
    public bool useForcePush;
    public Vector2 forcePushRandomDuration, forcePushRandomCooldown;

    public float leanGain;
    public float animatorLeanDamping = 0.2f, animatorSlopeAngleDamping = 0.2f;
    public AnimationCurve leanSpeedMultiplier = AnimationCurve.Linear(0, 0.6f, 40, 1);
    public DampedTransformFollower? upperBodyFollower;
    public float bodyLeanOffsetMax = 0.12f;

    public AnimationCurve landingAnimationCurve = new();
    public float maxLandingSpeed;

    /// <summary>The truck that steers.</summary>
    public Transform? steeringRoot;
    public float steeringDamping;
    public float steeringAngleMultiplier;

    LandingLayer landing = null!;
    PushCycle pushCycle;
    /// <summary>
    /// Seconds until he may push again after rising ground; at or below zero he may.
    /// </summary>
    float hillockTimer;
    float lean, leanVelocity, slope, slopeVelocity;
    float maxSteeringAngle, steeringVelocity;

    /// <summary>His foot meets the road.</summary>
    public event Action? PushAnimationEventRaised;

    /// <summary>
    /// A track point without a segment doesn't match the pattern and so is no gap.
    /// </summary>
    bool IsOverGap => trackController.CurrentTrackPoint.Segment is { Curve.IsEmpty: true };

    public void OnPushAnimatorEvent() => PushAnimationEventRaised?.Invoke();

    protected override void Initialize()
    {
        base.Initialize();
        maxSteeringAngle = carController.MaxSteerAngle;
        landing = new LandingLayer(animator, landingAnimationCurve);
    }

    protected override void OnStart() => animator?.SetFloat(RigParameters.RandomOffset, RigContext.Dice.Range(0f, 1f));

    protected override void OnEnable()
    {
        base.OnEnable();
        carController.Landed += OnLanded;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        carController.Landed -= OnLanded;
        landing.Stop();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        var (car, frame) = (carController, Time.DeltaTime);
        // Comes before the check of IsPlaying below, so a landing that ends in this frame no
        // longer holds back the push.
        landing.Advance(frame);
        // Over a gap he may still push if the car is slower than the stop speed.
        var canPush = car.IsGrounded && !(car.Speed >= RigParameters.StopSpeed && IsOverGap);
        // WantsToPush stands first because it moves the hillock timer and the push cycle on.
        // Behind the other conditions it would be skipped in the air and during landings, and both
        // would stand still.
        var pushes = WantsToPush(frame) && canPush && !landing.IsPlaying;

        // Half steering with a gain of 1 at a speed of 20 gives 0.5 * 0.8 = 0.4. While he pushes
        // or can't push, the target is 0 and the lean dies away.
        var target = canPush && !pushes ? Math.Clamp(car.SteeringInput * leanGain, -1, 1) * leanSpeedMultiplier.Evaluate(car.ForwardSpeed) : 0;
        lean = Smooth.Damp(lean, target, ref leanVelocity, animatorLeanDamping, frame);
        // Smoothed for the animator only; the choice to push uses the raw slope.
        slope = Smooth.Damp(slope, car.SlopeAngle, ref slopeVelocity, animatorSlopeAngleDamping, frame);
        // The body gets the undamped target, unlike the animator.
        upperBodyFollower?.Offset = Vector3.UnitX * (target * bodyLeanOffsetMax);
        if (steeringRoot != null)
            RigMotion.Steer(steeringRoot, car.Wheels[0].SteeringAngle * steeringAngleMultiplier, maxSteeringAngle, ref steeringVelocity,
                steeringDamping);
        Animate(canPush, pushes);
    }

    bool WantsToPush(float frame)
    {
        var (car, eye) = (carController, hillockCheckRaycastOrigin);
        var seesHillock = PhysicsWorld.Raycast(eye.Position, eye.Forward, hillockCheckRayLength, hillockCheckLayerMask, out _);
        // Each sighting starts the full cooldown again, so it runs down only once the ray is
        // clear: a cooldown of 1 lasts about 50 frames of 0.02 seconds.
        hillockTimer = seesHillock ? hillockCooldown : hillockTimer - frame;
        // The cycle advances even while a hillock holds him back, but stands still when the switch
        // is off.
        var isForced = useForcePush && pushCycle.Advance(frame, forcePushRandomDuration, forcePushRandomCooldown);
        // The margin of 1 keeps him from pushing close to top speed: with a maximum of 30 he
        // pushes at 28.5 but not at 29.5, unless the slope calls for it.
        var needsSpeed = context.IsAccelerating && (car.ForwardSpeed < car.InstantMaxSpeed - 1 || car.SlopeAngle > forcePushingSlopeAngle);
        return hillockTimer <= 0 && (context.IsBoosting || needsSpeed || isForced);
    }

    void Animate(bool canPush, bool pushes)
    {
        if (animator == null)
            return;
        var car = carController;
        animator.SetBool(RigParameters.Push, pushes);
        animator.SetFloat(RigParameters.Drift, car.DriftValue);
        animator.SetBool(RigParameters.Stop, car.Speed < RigParameters.StopSpeed);
        // Gets canPush, not the car's own state, so crossing a gap at speed looks like flight to
        // the animator even if the car counts as grounded.
        animator.SetBool(RigParameters.IsGrounded, canPush);
        animator.SetBool(RigParameters.IsBoosting, context.IsBoosting);
        animator.SetFloat(RigParameters.SlopeAngle, slope);
        animator.SetFloat(RigParameters.PushSpeedMultiplier, canPush ? pushingSpeedMultiplier.Evaluate(car.ForwardSpeed) : 0);
        animator.SetFloat(RigParameters.Speed, car.ForwardSpeed);
        animator.SetFloat(RigParameters.Lean, lean);
        animator.SetFloat(RigParameters.VerticalSpeed, car.RigidBody.Velocity.Y);
    }

    /// <summary>
    /// A landing at half the maximum speed passes 0.5. The range from 1 to 1 leaves the playing
    /// speed the same however hard he lands.
    /// </summary>
    void OnLanded(float speed) => landing.Land(speed / maxLandingSpeed, Vector2.One);
}
