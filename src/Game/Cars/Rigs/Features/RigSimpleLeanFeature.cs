/*
 * Works out one lean target from steering and forward speed and uses it twice: damped for the
 * animator and the shared rig state, undamped for the offset of the upper body. OnEnable starts
 * the damping from upright, and OnDisable takes the offset away.
 */
using Dova.Common;
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.Core.Cars;

/// <summary>Leans only the rider with the steering: by his clips, and by moving his body to the side.</summary>
public sealed class RigSimpleLeanFeature : RigFeatureBase
{
    public float leanGain = 1;
    public float animatorLeanDamping = 0.2f;
    public AnimationCurve leanSpeedMultiplier = AnimationCurve.Linear(0, 0.6f, 40, 1);

    /// <summary>Metres at full lean.</summary>
    public float bodyLeanOffsetMax = 0.12f;
    public string animatorParameter = "Lean";
    public DampedTransformFollower? upperBodyFollower;

    int parameter;
    float leanVelocity;

    public float LeanValue { get; private set; }

    public override void Initialize(RigContext context)
    {
        base.Initialize(context);
        parameter = Animator.Hash(animatorParameter);
    }

    public override void LateUpdate()
    {
        // The gain is inside the clamp, so a higher one reaches full lean sooner but no further:
        // gain 2 with steering 0.5 gives 1, and 0.6 at a standstill.
        var target = Math.Clamp(leanGain * LeanSteering, -1, 1) * leanSpeedMultiplier.Evaluate(carController.ForwardSpeed);
        LeanValue = Smooth.Damp(LeanValue, target, ref leanVelocity, animatorLeanDamping, Time.DeltaTime);
        upperBodyFollower?.Offset = Vector3.UnitX * (target * bodyLeanOffsetMax);
        animator?.SetFloat(parameter, LeanValue);
        rigState.CurrentLean = LeanValue;
    }

    public override void OnEnable() => LeanValue = leanVelocity = 0;

    public override void OnDisable() => upperBodyFollower?.Offset = Vector3.Zero;
}
