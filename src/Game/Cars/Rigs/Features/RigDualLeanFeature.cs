/*
 * Turns steering and forward speed into two damped lean values, one for the body and one for the
 * second part. LateUpdate works out a common target, damps each value at its own pace and lets
 * Apply pose the transforms and set the animator. SetLeanValues and SetUniformLean set the values
 * directly and go through the same Apply. OnDisable puts the parts back, which relies on the rest
 * position that Initialize took.
 */
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.Core.Cars;

/// <summary>Leans the rider with the steering, and a second part, such as his board, quicker and further.</summary>
public sealed class RigDualLeanFeature : RigFeatureBase
{
    /// <summary>
    /// Scales the lean by forward speed: 0.6 at a standstill, 0.8 at 20 and 1 at 40.
    /// </summary>
    public AnimationCurve leanSpeedMultiplier = AnimationCurve.Linear(0, 0.6f, 40, 1);
    public float bodyLeanGain = 1.2f;
    public float bodyLeanDamping = 0.2f;

    /// <summary>Degrees and metres at a lean of 1.</summary>
    public float maxBodyLeanAngle = 25, maxBodyYawAngle = 15, maxBodyLateralShift = 0.12f;
    public float secondaryLeanMultiplier = 2;
    public float secondaryLeanDamping = 0.1f;
    public float secondaryMaxRollAngle = 35;

    /// <summary>With none, the rider's own lean is up to another feature.</summary>
    public string? animatorParameter = "Lean";

    /// <summary>The second part rolls the same way to both sides.</summary>
    public bool symmetricSecondaryLean;
    public Transform? bodyLeanTransform;
    public Transform? secondaryLeanTransform;

    int parameter;
    float bodyVelocity, boardVelocity;
    Vector3 rest;

    public float LeanValue => BodyLeanValue;

    public float BodyLeanValue { get; private set; }

    public float BoardLeanValue { get; private set; }

    public override void Initialize(RigContext context)
    {
        base.Initialize(context);
        // Without a name this hash is not used, as Apply checks the name again.
        parameter = Animator.Hash(animatorParameter ?? "");
        if (bodyLeanTransform == null)
            Log.Warning("[RigDualLeanFeature] No boardVisualRoot specified.");
        else
            rest = bodyLeanTransform.LocalPosition;
    }

    /// <summary>
    /// Skips the damping and counts the car as grounded, so the second part rolls as well. While
    /// the feature runs, the next LateUpdate damps onward from these values.
    /// </summary>
    public void SetLeanValues(float bodyLean, float boardLean)
    {
        (BodyLeanValue, BoardLeanValue) = (bodyLean, boardLean);
        Apply(isGrounded: true);
    }

    public void SetUniformLean(float lean) => SetLeanValues(lean, secondaryLeanMultiplier * lean);

    public override void LateUpdate()
    {
        // Full steering at a speed of 20 gives 0.8. The second part then aims for 0.8 * 2 = 1.6, a
        // roll of 56 degrees with the default 35, so that angle is not an upper limit.
        var target = leanSpeedMultiplier.Evaluate(carController.ForwardSpeed) * Math.Clamp(LeanSteering, -1, 1);
        BodyLeanValue = Smooth.Damp(BodyLeanValue, target, ref bodyVelocity, bodyLeanDamping, Time.DeltaTime);
        BoardLeanValue = Smooth.Damp(BoardLeanValue, target * secondaryLeanMultiplier, ref boardVelocity, secondaryLeanDamping, Time.DeltaTime);
        Apply(carController.IsGrounded);
        if (animatorParameter != null)
            rigState.CurrentLean = BodyLeanValue;
    }

    /// <summary>
    /// The damping velocities go too, or the old swing would carry on from the upright start.
    /// </summary>
    public override void OnEnable() => BodyLeanValue = BoardLeanValue = bodyVelocity = boardVelocity = 0;

    public override void OnDisable()
    {
        bodyLeanTransform?.SetLocalPose(rest, Quaternion.Identity);
        secondaryLeanTransform?.LocalRotation = Quaternion.Identity;
    }

    void Apply(bool isGrounded)
    {
        if (bodyLeanTransform != null)
            RigMotion.Lean(bodyLeanTransform, rest, BodyLeanValue * bodyLeanGain, maxBodyLeanAngle, maxBodyYawAngle, maxBodyLateralShift);
        var roll = symmetricSecondaryLean ? MathF.Abs(BoardLeanValue) : BoardLeanValue;
        // In the air the second part keeps its last roll, while the body goes on leaning.
        if (isGrounded)
            secondaryLeanTransform?.LocalRotation = Rotations.Euler(0, 0, -secondaryMaxRollAngle * roll);
        if (animatorParameter != null)
            animator?.SetFloat(parameter, BodyLeanValue);
    }
}
