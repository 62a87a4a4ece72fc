namespace Dova.Engine.Audio;

/// <summary>
/// Something that can be heard: a recording with its place in the mix. It plays on an owner (heard from there, ended with it),
/// without position, or as the music.
/// </summary>
public sealed class SoundEvent : Asset
{
    /// <summary>The group that it sounds in.</summary>
    public AudioMixer Mixer = null!;

    /// <summary>The name of the recording. Its takes take turns.</summary>
    public string Recording = "";

    /// <summary>LUFS of the loudest moment; for music, of the whole.</summary>
    public float Loudness = RecordingFile.Loudness;

    /// <summary>Semitones by which each playing may differ.</summary>
    public float Spread;

    /// <summary>How much of it the surroundings throw back, in decibels.</summary>
    public float Room = -10;

    /// <summary>Decibels by which the music steps back for it.</summary>
    public float Duck;

    /// <summary>
    /// However many begin in one frame, together they are as loud as one. It is for a sound whose takes hardly differ: in step, two are twice
    /// as strong.
    /// </summary>
    public bool SharesLoudness;

    /// <summary>Seconds of a stop with a fade-out.</summary>
    public float FadeOut = 0.12f;

    /// <summary>Metres up to which it is at its loudest.</summary>
    public float Near = 12;

    /// <summary>Metres from which it can't be heard.</summary>
    public float Reach = 110;

    /// <summary>From the intensity that is asked for to the one that is heard; without it they are the same.</summary>
    public AnimationCurve? Intensity;

    /// <summary>Music only: a recording that plays once before this one.</summary>
    public string Opening = "";

    /// <summary>Music only: layers that don't sound at every intensity.</summary>
    public MusicLayer[] Layers = [];

    int turn;

    /// <summary>Plays it without position.</summary>
    public void Play(params ReadOnlySpan<SoundParameter> parameters) => Sounds.Play(this, null, null, parameters);

    /// <summary>Plays it on an object: heard from there, ended with it.</summary>
    public void Play(SceneObject owner, params ReadOnlySpan<SoundParameter> parameters) => Sounds.Play(this, owner, null, parameters);

    /// <summary>Plays it at a point of the world; it belongs to the owner all the same.</summary>
    public void PlayAt(SceneObject owner, Vector3 point, params ReadOnlySpan<SoundParameter> parameters) =>
        Sounds.Play(this, owner, point, parameters);

    /// <summary>Plays it as the music; other music fades out.</summary>
    public void PlayMusic(params ReadOnlySpan<SoundParameter> parameters) => Sounds.PlayMusic(this, parameters);

    /// <summary>Stops what plays without position, music included.</summary>
    public void Stop(bool fade = true) => Sounds.Stop(this, null, fade);

    /// <summary>Stops what plays on the object.</summary>
    public void Stop(SceneObject owner, bool fade = true) => Sounds.Stop(this, owner, fade);

    /// <summary>Stops it wherever it plays.</summary>
    public void StopEverywhere(bool fade = true) => Sounds.Stop(this, fade);

    /// <summary>Whether it plays anywhere and hasn't been told to stop.</summary>
    public bool IsPlaying => Sounds.IsPlaying(this);

    internal int NextTake(int takes) => turn++ % takes;
}

/// <summary>The intensities of a piece between which one of its layers sounds.</summary>
public sealed class MusicLayer
{
    /// <summary>As the recording calls its part.</summary>
    public string Name = "";

    /// <summary>The layer is silent below this intensity.</summary>
    public float From;

    /// <summary>The layer is silent above this intensity.</summary>
    public float To = float.PositiveInfinity;

    /// <summary>How strong it is there all the same once the piece has begun again, so that no round is like the first.</summary>
    public float Again;
}
