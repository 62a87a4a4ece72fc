using Dova.Engine.Audio;
using Vell;

namespace Dova.Subscenes;

/// <summary>A location with music of its own, which plays on if it is playing already.</summary>
public abstract class MusicalLocationScene<T> : LocationScene<T> where T : class, IViewModel
{
    public SoundEvent musicEvent = null!;

    protected override void OnEnable()
    {
        base.OnEnable();
        if (!musicEvent.IsPlaying)
            musicEvent.PlayMusic();
    }
}
