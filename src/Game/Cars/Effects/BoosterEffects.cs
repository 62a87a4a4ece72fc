using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Rendering;

namespace Dova.VFX;

/// <summary>What is seen and heard while a pad or a lane speeds a car up.</summary>
public sealed class BoosterEffects
{
    public SoundEvent? boostSound;
    public ParticleSystem[] boostParticles = [];
    public TrailRenderer[] boostTrails = [];
    public SceneObject[] otherVfx = [];

    public void SetActive(SceneObject owner, IntensityParameter soundIntensity, bool active)
    {
        if (active)
            boostSound?.Play(owner, soundIntensity);
        else
            boostSound?.Stop(owner);
        boostParticles.Run(active);
        foreach (var trail in boostTrails)
            trail.IsEmitting = active;
        foreach (var effect in otherVfx)
            effect.SetActive(active);
    }
}

static class ParticleSwitch
{
    /// <summary>Starts or stops them; those that are as asked for go on undisturbed.</summary>
    public static void Run(this ParticleSystem[] systems, bool isOn)
    {
        foreach (var system in systems)
            system.Run(isOn);
    }

    public static void Run(this ParticleSystem system, bool isOn)
    {
        if (isOn && !system.IsEmitting)
            system.Play();
        else if (!isOn && system.IsEmitting)
            system.Stop();
    }
}
