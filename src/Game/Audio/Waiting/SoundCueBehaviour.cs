using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Audio;

/// <summary>Sounds for as long as it is enabled.</summary>
public sealed class SoundCueBehaviour : Component
{
    public SoundEvent soundCue = null!;

    protected override void OnEnable() => soundCue.Play();

    protected override void OnDisable() => soundCue.StopEverywhere();
}
