/*
 * Turns steering and forward speed into a smoothed lean share from -1 to 1, which moves one part,
 * feeds the animator and is left in the rig's shared state. Initialize must run first, since it
 * stores the resting position that both the leaning and the reset in OnDisable start from.
 */
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.Core.Cars;

/// <summary>Lets a part lie over and turn with the steering.</summary>
public sealed class Rig3DLeanFeature : RigFeatureBase
{
    public float leanGain = 3;
    public AnimationCurve leanSpeedMultiplier = AnimationCurve.Linear(0, 0.6f, 40, 1);
    public float leanDamping = 0.2f;

    /// <summary>Degrees and metres at full lean.</summary>
    public float maxLeanAngle = 15, maxYawAngle = 5, maxLateralShift = 0.1f;
    public string animatorParameter = "Lean";
    public Transform? leanTransform;

    int parameter;
    float leanVelocity;
    Vector3 rest;

    public float LeanValue { get; private set; }

    public override void Initialize(RigContext context)
    {
        base.Initialize(context);
        parameter = Animator.Hash(animatorParameter);
        if (leanTransform == null)
            Log.Warning("[Rig3DLeanFeature] No lean transform specified.");
        else
            rest = leanTransform.LocalPosition;
    }

    public override void LateUpdate()
    {
        // Without a part, the animator and the shared state get no lean either.
        if (leanTransform == null)
            return;
        // At speed 40 a steering of 0.2 gives 3 * 0.2 * 1 = 0.6; from a third upward the lean is
        // full.
        var target = Math.Clamp(leanGain * LeanSteering * leanSpeedMultiplier.Evaluate(carController.ForwardSpeed), -1, 1);
        LeanValue = Smooth.Damp(LeanValue, target, ref leanVelocity, leanDamping, Time.DeltaTime);
        RigMotion.Lean(leanTransform, rest, LeanValue, maxLeanAngle, maxYawAngle, maxLateralShift);
        animator?.SetFloat(parameter, LeanValue);
        rigState.CurrentLean = LeanValue;
    }

    /// <summary>
    /// The velocity goes too, or the damping would carry on the old swing.
    /// </summary>
    public override void OnEnable() => LeanValue = leanVelocity = 0;

    public override void OnDisable() => leanTransform?.SetLocalPose(rest, Quaternion.Identity);
}
