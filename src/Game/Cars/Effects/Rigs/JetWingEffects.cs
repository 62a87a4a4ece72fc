using Dova.Engine.Audio;
using Dova.Engine.Rendering;

namespace Dova.VFX;

/// <summary>A wing's jets burn and whine for as long as it flies.</summary>
public sealed class JetWingEffects : VehicleRigEffects
{
    public SoundEvent jetSound = null!;
    public ParticleSystem[] jetFlames = [];

    protected override void OnEnable()
    {
        base.OnEnable();
        jetSound.Play(Owner);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        jetSound.Stop(Owner, fade: false);
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        jetFlames.Run(!carHealth.IsExploded);
    }
}
