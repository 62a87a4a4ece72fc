using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.VFX;

/// <summary>A vehicle that its rider stands on is heard by how it rolls, or hovers, and by his foot when he pushes off.</summary>
public class DeckEffects : GroundVehicleRigEffects
{
    public SoundEvent? pushSound;

    /// <summary>Seconds in which the rolling dies away when it has come to a stand.</summary>
    public float moveSoundDamping = 1;
    public bool playMoveSoundInAir;

    float moveSoundDampVelocity;

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        var speed = carController.ForwardSpeed;
        moveSoundPitch.Value = moveSpeedPitch.Evaluate(speed);
        moveSoundIntensity.Value = !carController.IsGrounded && !playMoveSoundInAir ? 0
            : speed > SoundsSpeedThreshold ? 1
            : Smooth.Damp(moveSoundIntensity.Value, 0, ref moveSoundDampVelocity, moveSoundDamping, Time.DeltaTime);
    }

    protected void HandlePushAnimationEvent()
    {
        if (IsActiveAndEnabled)
            pushSound?.Play(Owner, soundsIntensity);
    }
}

public sealed class SkateboardEffects : DeckEffects
{
    public override void Initialize(VehicleRig vehicleRig)
    {
        base.Initialize(vehicleRig);
        (vehicleRig as SkateboardRig)?.PushAnimationEventRaised += HandlePushAnimationEvent;
    }
}

public sealed class ScooterEffects : DeckEffects
{
    public override void Initialize(VehicleRig vehicleRig)
    {
        base.Initialize(vehicleRig);
        vehicleRig.GetFeature<RigPushFeature>()?.PushAnimationEventRaised += HandlePushAnimationEvent;
    }
}
