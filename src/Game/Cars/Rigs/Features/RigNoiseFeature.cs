/*
 * Adds a damped sideways shift and yaw to a part, on a transform that other code may move as well.
 * LateUpdate samples the noise, weighs it by forward speed and damps it. Apply then adds only the
 * difference from what it added before, so the other movement is kept. Disabling and respawning
 * set the shake to zero and apply that, which takes it off again.
 */
using Dova.Engine;
using Dova.Engine.Cameras;

namespace Dova.Core.Cars;

/// <summary>Lets the road shake a part, on top of whatever else moves it.</summary>
public sealed class RigNoiseFeature : RigFeatureBase
{
    public NoiseProfile? noiseProfile;

    /// <summary>The forward speeds between which it comes in.</summary>
    public Vector2 noiseSpeedRange = new(10, 50);
    public float noiseFrequency = 1;
    public float positionNoiseMagnitude = 1;
    public float rotationNoiseMagnitude = 1;
    public float noiseDamping = 0.2f;
    public bool onlyWhenGrounded = true;
    public bool disableDuringDrift = true;
    public bool disableInFPVMode;
    public Transform? targetTransform;

    /// <summary>
    /// The applied values are what the transform already contains; Apply alone may change them, or
    /// the part would drift away.
    /// </summary>
    float side, sideVelocity, appliedSide;
    float yaw, yawVelocity, appliedYaw;

    public bool IsFPVMode { get; set; }

    bool IsCalm => (onlyWhenGrounded && !carController.IsGrounded) || (disableDuringDrift && carController.IsDrifting)
        || (disableInFPVMode && IsFPVMode);

    public override void Initialize(RigContext context)
    {
        base.Initialize(context);
        if (noiseProfile == null || targetTransform == null)
            Log.Error("[RigNoiseFeature] No target transform or noise profile specified");
    }

    public override void LateUpdate()
    {
        if (noiseProfile == null || targetTransform == null)
            return;
        // With the range 10 to 50, a speed of 30 gives half the shake.
        var weight = IsCalm ? 0 : Numbers.InverseLerp(noiseSpeedRange.X, noiseSpeedRange.Y, carController.ForwardSpeed);
        var shake = RigMotion.Shake(noiseProfile, Time.Now * noiseFrequency);
        // The weight is inside the damped target, so the shake fades out when the car becomes calm
        // instead of breaking off.
        side = Smooth.Damp(side, shake.Side * weight * positionNoiseMagnitude, ref sideVelocity, noiseDamping, Time.DeltaTime);
        yaw = Smooth.Damp(yaw, shake.Yaw * weight * rotationNoiseMagnitude, ref yawVelocity, noiseDamping, Time.DeltaTime);
        Apply();
    }

    public override void OnDisable() => ResetOnRespawn();

    public override void ResetOnRespawn()
    {
        side = sideVelocity = yaw = yawVelocity = 0;
        Apply();
    }

    void Apply()
    {
        if (targetTransform == null)
            return;
        // With 0.02 applied and 0.05 wanted, the part moves by 0.03.
        targetTransform.LocalPosition += Vector3.UnitX * (side - appliedSide);
        RigMotion.SetYaw(targetTransform, targetTransform.LocalEulerAngles.Y + yaw - appliedYaw);
        (appliedSide, appliedYaw) = (side, yaw);
    }
}
