/*
 * Plays the rolling loop, landings and charged jumps of a vehicle, and runs the sparks of its
 * wreck. The loop starts in OnEnable, but its live pitch and intensity are left for derived
 * classes to set every frame. Those that override the methods here must call the base, or events
 * and loop are not hooked up and released in pairs.
 */
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Rendering;

namespace Dova.VFX;

/// <summary>The effects of a vehicle that rolls, takes off and lands.</summary>
public abstract class GroundVehicleRigEffects : VehicleRigEffects
{
    /// <summary>Slower than this nothing is heard rolling.</summary>
    protected const float SoundsSpeedThreshold = 1;

    /// <summary>A slower wreck strikes no sparks.</summary>
    const float SparksSpeed = 4;

    public SoundEvent landingSound = null!;
    public float landingSpeedThreshold = 5;

    /// <summary>For a jump that charges the nitro.</summary>
    public SoundEvent? jumpSound;
    public HapticPreset jumpVibration;

    public SoundEvent moveSound = null!;

    /// <summary>Semitones by forward speed.</summary>
    public AnimationCurve moveSpeedPitch = new();

    public ParticleSystem? wreckSparks;

    /// <summary>
    /// Both start at 0, so the loop stays unheard until a derived class raises the intensity.
    /// </summary>
    protected readonly PitchParameter moveSoundPitch = new(0, isLive: true);
    protected readonly IntensityParameter moveSoundIntensity = new(0, isLive: true);

    protected override void OnEnable()
    {
        base.OnEnable();
        carController.Landed += HandleCarLanding;
        nitro.JumpChargeStarted += HandleJump;
        moveSound.Play(Owner, moveSoundPitch, moveSoundIntensity, soundsIntensity);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        carController.Landed -= HandleCarLanding;
        nitro.JumpChargeStarted -= HandleJump;
        moveSound.Stop(Owner, fade: false);
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        // Asked anew each frame, so sparks end once the wreck slows to 4 or leaves the ground.
        wreckSparks?.Run(carHealth.IsExploded && carController.IsGrounded && carController.Speed > SparksSpeed);
    }

    void HandleCarLanding(float landingSpeed)
    {
        // The sign doesn't matter: with a threshold of 5, both -6 and 6 are heard, 5 itself isn't.
        if (MathF.Abs(landingSpeed) > landingSpeedThreshold)
            landingSound.Play(Owner, soundsIntensity);
    }

    void HandleJump()
    {
        jumpSound?.Play(Owner, soundsIntensity);
        // Rivals' jumps are heard too, but only the player's own shakes the device.
        if (carIdentity.IsPlayer)
            Haptics.Play(jumpVibration);
    }
}
