using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Rendering;

namespace Dova.VFX;

/// <summary>What is seen and heard of a vehicle while its nitro burns.</summary>
public sealed class NitroEffects
{
    public SoundEvent? nitroBoostActivationSound, nitroBoostSound;
    public ParticleSystem[] nitroBoostActivationParticles = [], nitroBoostParticles = [];
    public TrailRenderer[] nitroBoostTrails = [];
    public SceneObject? nitroLight;

    /// <summary>Seconds for which the trails run out after a boost.</summary>
    public float deactivateDelay = 0.5f;

    IntensityParameter soundsIntensity = new();
    float hidingTime = float.PositiveInfinity;

    public bool IsEmpty => nitroBoostActivationSound == null && nitroBoostSound == null && nitroLight == null
        && nitroBoostActivationParticles.Length + nitroBoostParticles.Length + nitroBoostTrails.Length == 0;

    public void SetSoundsIntensity(IntensityParameter intensity) => soundsIntensity = intensity;

    /// <param name="useFade">The boost really begins or ends; without it the set only catches up with how things stand.</param>
    public void SetActive(SceneObject owner, bool active, bool useFade)
    {
        hidingTime = active ? float.PositiveInfinity : deactivateDelay;
        if (active && useFade)
            nitroBoostActivationSound?.Play(owner, soundsIntensity);
        if (active)
            nitroBoostSound?.Play(owner, soundsIntensity);
        else
            nitroBoostSound?.Stop(owner, useFade);
        nitroBoostActivationParticles.Run(active && useFade);
        nitroBoostParticles.Run(active);
        foreach (var trail in nitroBoostTrails)
        {
            trail.IsEmitting = active;
            trail.Enabled |= active;
        }
        nitroLight?.SetActive(active);
    }

    public void Advance(float seconds)
    {
        if ((hidingTime -= seconds) > 0)
            return;
        hidingTime = float.PositiveInfinity;
        foreach (var trail in nitroBoostTrails)
            trail.Enabled = false;
    }
}
