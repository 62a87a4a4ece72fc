using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Audio;

/// <summary>A sound of the interface, played by its events.</summary>
public sealed class UISoundCue : Component
{
    public SoundEvent sound = null!;

    public void Play()
    {
        if (Enabled)
            sound.Play();
    }

    public void Stop() => sound.Stop();
}
