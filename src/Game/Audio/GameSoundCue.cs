using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Audio;

/// <summary>A sound at its object, played by events of the scene.</summary>
public sealed class GameSoundCue : Component
{
    public SoundEvent sound = null!;
    public bool isEnabled = true;

    public void Play()
    {
        if (isEnabled)
            sound.Play(Owner);
    }

    public void Stop() => sound.Stop(Owner);

    public void EnablePlay() => isEnabled = true;

    public void DisablePlay() => isEnabled = false;
}
