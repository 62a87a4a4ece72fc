/*
 * Copies the car's state into animator parameters once a frame, each value behind its own switch.
 * Initialize turns the parameter names into hashes, so a name changed after it has no effect,
 * whereas the switches are read afresh in each LateUpdate. Most values are passed straight on from
 * the car controller or the rig context. The vertical speed is measured here from the height in
 * two successive calls, so it keeps state, which OnEnable and ResetOnRespawn clear.
 */
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.Core.Cars;

/// <summary>Tells the rig's animator how the car rides.</summary>
public sealed class RigAnimatorFeature : RigFeatureBase
{
    /// <summary>
    /// The stop flag is set strictly below this speed; at exactly this speed the car counts as
    /// moving.
    /// </summary>
    public float stopVelocityThreshold = RigParameters.StopSpeed;
    public bool updateStop = true, updateIsGrounded = true, updateIsBoosting = true;
    public bool updateSpeed = true, updateSlopeAngle = true, updateDrift = true;
    public bool updateVerticalSpeed;
    public float verticalSpeedDamping = 0.1f;
    public string stopParameterName = "Stop";
    public string isGroundedParameterName = "IsGrounded";
    public string isBoostingParameterName = "IsBoosting";
    public string speedParameterName = "Speed";
    public string slopeAngleParameterName = "SlopeAngle";
    public string driftParameterName = "Drift";
    public string verticalSpeedParameterName = "VerticalSpeed";

    int stop, isGrounded, isBoosting, speed, slopeAngle, drift, vertical;
    float previousHeight, verticalSpeed, verticalSpeedVelocity;

    public override void Initialize(RigContext context)
    {
        base.Initialize(context);
        stop = Animator.Hash(stopParameterName);
        isGrounded = Animator.Hash(isGroundedParameterName);
        isBoosting = Animator.Hash(isBoostingParameterName);
        speed = Animator.Hash(speedParameterName);
        slopeAngle = Animator.Hash(slopeAngleParameterName);
        drift = Animator.Hash(driftParameterName);
        vertical = Animator.Hash(verticalSpeedParameterName);
    }

    public override void LateUpdate()
    {
        if (animator == null)
            return;
        if (updateStop)
            animator.SetBool(stop, carController.Speed < stopVelocityThreshold);
        if (updateIsGrounded)
            animator.SetBool(isGrounded, carController.IsGrounded);
        if (updateIsBoosting)
            animator.SetBool(isBoosting, context.IsBoosting);
        if (updateSpeed)
            animator.SetFloat(speed, carController.ForwardSpeed);
        if (updateSlopeAngle)
            animator.SetFloat(slopeAngle, carController.SlopeAngle);
        if (updateDrift)
            animator.SetFloat(drift, carController.DriftValue);
        if (updateVerticalSpeed)
            animator.SetFloat(vertical, MeasureVerticalSpeed(Time.DeltaTime));
    }

    public override void OnEnable() => ResetOnRespawn();

    /// <summary>
    /// Takes the present height as the previous one, or a move to another place would be measured
    /// as speed: 10 metres in a frame of 0.02 seconds would read as 500.
    /// </summary>
    public override void ResetOnRespawn() =>
        (verticalSpeed, verticalSpeedVelocity, previousHeight) = (0, 0, carController.Transform.Position.Y);

    float MeasureVerticalSpeed(float frame)
    {
        var height = carController.Transform.Position.Y;
        // Rising from 2 to 2.1 in 0.02 seconds gives 5. A frame without length gives 0 instead of
        // a division by zero.
        var target = frame > 0 ? (height - previousHeight) / frame : 0;
        // Stored only after the target is worked out, since the target needs the old height.
        previousHeight = height;
        return verticalSpeed = Smooth.Damp(verticalSpeed, target, ref verticalSpeedVelocity, verticalSpeedDamping, frame);
    }
}
