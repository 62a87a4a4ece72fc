using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Audio;

/// <summary>Music that an event of the interface starts.</summary>
public sealed class UIMusicEvent : Component
{
    public SoundEvent sound = null!;

    public void Play() => sound.PlayMusic();
}
