using Dova.Audio;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Injection;

namespace Dova.VFX;

/// <summary>A bike is heard by its engine, its tyres and, while the rider takes it easy, its chain.</summary>
public sealed class BikeEffects : GroundVehicleRigEffects
{
    /// <summary>While he works for speed the tyres' pitch sways by so many semitones, a radian in so many seconds.</summary>
    public float moveSpeedPitchAmplitude, pedalingPitchLoopDuration;

    public SoundEvent freeWheelSound = null!;
    public AnimationCurve freeWheelSpeedPitch = new();

    /// <summary>How fast a wheel in the air runs down.</summary>
    public float freeWheelFadeSpeed;

    [Inject] readonly CarVoice voice = null!;

    readonly PitchParameter freeWheelSoundPitch = new(0, isLive: true);
    readonly IntensityParameter freeWheelIntensity = new(0, isLive: true);
    BikeRig? bikeRig;
    float pedalingTime, wheelRotationIntensity;

    public override void Initialize(VehicleRig vehicleRig)
    {
        base.Initialize(vehicleRig);
        bikeRig = vehicleRig as BikeRig;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (pedalingTime, voice.IsEngineRunning) = (0, true);
        freeWheelSound.Play(Owner, freeWheelSoundPitch, freeWheelIntensity, soundsIntensity);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        voice.IsEngineRunning = false;
        freeWheelSound.Stop(Owner, fade: false);
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (bikeRig == null)
            return;
        var speed = carController.ForwardSpeed;
        if (pedalingPitchLoopDuration > 0)
            pedalingTime += Time.DeltaTime / pedalingPitchLoopDuration * bikeRig.PedalingSpeedMultiplier;
        moveSoundPitch.Value = moveSpeedPitch.Evaluate(speed) + (bikeRig.IsPedaling ? MathF.Sin(pedalingTime) * moveSpeedPitchAmplitude : 0);
        freeWheelSoundPitch.Value = freeWheelSpeedPitch.Evaluate(speed);
        var isRolling = carController.IsGrounded && speed > SoundsSpeedThreshold;
        wheelRotationIntensity = isRolling ? 1 : Math.Max(0, wheelRotationIntensity - freeWheelFadeSpeed * Time.DeltaTime);
        freeWheelIntensity.Value = !bikeRig.IsPedaling && speed > SoundsSpeedThreshold ? wheelRotationIntensity : 0;
        moveSoundIntensity.Value = isRolling ? 1 : 0;
    }
}
