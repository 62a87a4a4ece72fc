namespace Dova.Engine.Audio;

/// <summary>A sound that is made while it is heard, such as an engine. It plays on an owner and ends with it.</summary>
public abstract class LiveSound
{
    /// <summary>Metres from the ear, this frame.</summary>
    protected float Metres { get; private set; }

    /// <summary>The side it comes from: -1 is left, 1 is right.</summary>
    protected float Pan { get; private set; }

    /// <summary>Starts it; a second start changes nothing.</summary>
    public void Play(AudioMixer mixer, SceneObject owner) => Sounds.Play(this, mixer, owner);

    /// <summary>Fades it out.</summary>
    public void Stop(float seconds = 0.08f) => Sounds.Stop(this, seconds);

    /// <summary>Adds the next block to what is heard directly and to what the surroundings throw back. Never on the main thread.</summary>
    protected internal abstract void Render(SoundBlock dry, SoundBlock room);

    internal void Place(float metres, float pan) => (Metres, Pan) = (metres, pan);
}

/// <summary>One playing of a live sound.</summary>
sealed class LiveVoice : Voice
{
    readonly SoundBlock direct = new(), thrownBack = new();
    float gain = 1;

    public LiveVoice(LiveSound sound, AudioMixer mixer, SceneObject owner) => (Sound, Mixer, Owner) = (sound, mixer, owner);

    public LiveSound Sound { get; }

    public override void Follow(in Ears ears)
    {
        var (metres, pan) = ears.Locate(Owner!.Transform.Position);
        Sound.Place(metres, pan);
    }

    public override bool Render(SoundBlock dry, SoundBlock room)
    {
        direct.Clear();
        thrownBack.Clear();
        Sound.Render(direct, thrownBack);
        var fade = NextFade();
        dry.Add(direct, gain, fade);
        room.Add(thrownBack, gain, fade);
        gain = fade;
        return fade > 0;
    }

    protected override bool Advance() => true;
}
