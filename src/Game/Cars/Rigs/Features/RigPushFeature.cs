using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.Core.Cars;

/// <summary>Decides when a rider pushes off with his foot: to gain speed, under a boost, and uphill.</summary>
public sealed class RigPushFeature : RigFeatureBase
{
    /// <summary>How fast he kicks, by forward speed.</summary>
    public AnimationCurve pushSpeedMultiplier = AnimationCurve.Linear(0, 0.4f, 40, 1);

    /// <summary>After so many seconds up a slope of more degrees than this he pushes.</summary>
    public float forcePushSlopeAngle = 5, slopePushActivationDelay = 0.8f;
    public string animatorParameter = "Push";
    public string pushSpeedMultiplierParameter = "PushSpeedMultiplier";

    /// <summary>He also pushes now and then for no reason.</summary>
    public bool useForcePush;
    public float forcePushMinDuration = 0.5f, forcePushMaxDuration = 1.5f;
    public float forcePushMinCooldown = 2, forcePushMaxCooldown = 4;

    int push, pushSpeed;
    PushCycle cycle;
    float slopeTime;

    /// <summary>His foot meets the road.</summary>
    public event Action? PushAnimationEventRaised;

    public bool ShouldPush { get; private set; }

    public float SpeedMultiplier { get; private set; }

    public override void Initialize(RigContext context)
    {
        base.Initialize(context);
        (push, pushSpeed) = (Animator.Hash(animatorParameter), Animator.Hash(pushSpeedMultiplierParameter));
    }

    public void TriggerPushEvent() => PushAnimationEventRaised?.Invoke();

    public override void LateUpdate()
    {
        var car = carController;
        slopeTime = car.IsGrounded && context.IsAccelerating && car.SlopeAngle > forcePushSlopeAngle ? slopeTime + Time.DeltaTime : 0;
        SpeedMultiplier = car.IsGrounded ? pushSpeedMultiplier.Evaluate(car.ForwardSpeed) : 0;
        var isForced = useForcePush
            && cycle.Advance(Time.DeltaTime, new(forcePushMinDuration, forcePushMaxDuration), new(forcePushMinCooldown, forcePushMaxCooldown));
        var isSlow = context.IsAccelerating && car.ForwardSpeed < car.InstantMaxSpeed - 1;
        ShouldPush = car.IsGrounded && (context.IsBoosting || slopeTime >= slopePushActivationDelay || isSlow || isForced);
        animator?.SetBool(push, ShouldPush);
        animator?.SetFloat(pushSpeed, SpeedMultiplier);
        rigState.IsPushing = ShouldPush;
    }

    public override void OnEnable() => (cycle, slopeTime) = (default, 0);
}
