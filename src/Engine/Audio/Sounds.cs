using Dova.Engine.Audio.Synthesis;

namespace Dova.Engine.Audio;

/// <summary>
/// Everything that sounds now. The loudspeakers or a recorder ask for the mix; while nobody does, the sounds go on unheard.
/// </summary>
public static class Sounds
{
    /// <summary>After the cameras, whose place the ears share.</summary>
    const int FollowOrder = 1000;

    const int MostEffects = 40;

    /// <summary>Voices at hand for effects that take the place of others while those fade.</summary>
    const int Fading = 8;

    /// <summary>Decibels. The wave that a loudspeaker makes of sharp hits swings half a decibel above its samples.</summary>
    const float Ceiling = -1.5f;

    /// <summary>Seconds in which a sound dies whose owner is gone or whose turn is over.</summary>
    const float ShortFade = 0.04f;

    /// <summary>What a block adds or takes when somebody switches a group or everything on or off, which takes a fifth of a second.</summary>
    internal const float SwitchStep = SoundBlock.Seconds / 0.2f;

    internal static readonly Lock Gate = new();
    internal static readonly List<ReverbZone> Zones = [];

    static readonly List<Voice> Playing = new(64);
    static readonly Stack<EffectVoice> Resting = new(MostEffects + Fading);
    static readonly List<AudioMixer> Mixers = [];
    static readonly SoundBlock Echoes = new(), Unheard = new(), Alone = new();
    static readonly Noise Chance = new(9);
    static Surroundings surroundings = new();
    static Limiter limiter = new(Ceiling);
    static Room room = ReverbPreset.Off.Room();
    static Ears ears = Ears.Nowhere;
    static float volume = 1;
    static double due;
    static bool isMusicPaused;

    static Sounds()
    {
        for (var i = 0; i < MostEffects + Fading; i++)
            Resting.Push(new EffectVoice());
        App.Resetting += Reset;
        FrameLoop.Add(FramePhase.Cameras, Follow, FollowOrder);
    }

    /// <summary>Takes each block of the mix in step with the game's time. While it is set, the loudspeakers are left out.</summary>
    public static Action<SoundBlock>? Recorder { get; set; }

    /// <summary>Takes what each voice adds to its group, with its event (none for a live sound) and its owner, before each block.</summary>
    public static Action<SoundEvent?, SceneObject?, SoundBlock>? VoiceRecorder { get; set; }

    /// <summary>Somebody asks for the mix.</summary>
    public static bool IsHeard => HasDevice || Recorder != null;

    /// <summary>How many sounds play now, counting those that fade out.</summary>
    public static int Count
    {
        get
        {
            lock (Gate)
                return Playing.Count;
        }
    }

    /// <summary>A sound device is there that wasn't before.</summary>
    public static event Action? Heard;

    /// <summary>The loudspeakers ask for the mix by themselves.</summary>
    internal static bool HasDevice
    {
        get;
        set
        {
            field = value;
            if (value)
                Heard?.Invoke();
        }
    }

    /// <summary>Whoever switched everything off hears nothing any more.</summary>
    internal static bool HasFaded => volume == 0;

    /// <summary>For a device that is about to begin: all fades in. It asks for the first sounds before anybody knows that it is there.</summary>
    internal static void BeginSilent() => volume = 0;

    /// <summary>Lets all music fade out and stand still.</summary>
    public static void PauseMusic() => SetMusicPaused(true);

    /// <summary>Lets the music go on where it stood.</summary>
    public static void ResumeMusic() => SetMusicPaused(false);

    /// <summary>Makes the next block of the mix.</summary>
    public static void Render(SoundBlock output)
    {
        output.Clear();
        var isOver = App.IsPaused || App.HasQuit;
        if (isOver && volume == 0)
            return;
        lock (Gate)
        {
            Echoes.Clear();
            foreach (var mixer in Mixers)
            {
                mixer.Dry.Clear();
                mixer.Room.Clear();
            }
            var duck = 0f;
            for (var i = Playing.Count - 1; i >= 0; i--)
            {
                var voice = Playing[i];
                if (!voice.Mixer.IsMuted)
                    duck = Math.Max(duck, voice.Duck);
                if (!Render(voice))
                    End(i);
            }
            foreach (var mixer in Mixers)
                mixer.Render(output, Echoes, duck);
            surroundings.Render(Echoes, room, output);
        }
        limiter.Render(output.Left, output.Right);
        SetVolume(output, isOver ? 0 : AudioListener.Volume);
    }

    /// <summary>Counts a mixer in from now on.</summary>
    internal static void Include(AudioMixer mixer)
    {
        if (!Mixers.Contains(mixer))
            Mixers.Add(mixer);
    }

    internal static void Play(SoundEvent sound, SceneObject? owner, Vector3? point, ReadOnlySpan<SoundParameter> parameters)
    {
        if (Find(sound) is not { } recording)
            return;
        lock (Gate)
        {
            if (!MakeRoom())
                return;
            if (!Resting.TryPop(out var voice))
                voice = new EffectVoice();
            voice.Start(sound, recording, owner, point, sound.Spread * Chance.White(), parameters);
            Add(voice);
            if (sound.SharesLoudness)
                ShareLoudness(voice);
        }
    }

    internal static void PlayMusic(SoundEvent sound, ReadOnlySpan<SoundParameter> parameters)
    {
        if (Find(sound) is not { } recording)
            return;
        var opening = Recording.Find(sound.Opening);
        lock (Gate)
        {
            foreach (var other in Playing)
                if (other is MusicVoice)
                    other.Stop(other.Event!.FadeOut);
            Add(new MusicVoice(sound, recording, opening, parameters) { IsPaused = isMusicPaused });
        }
    }

    internal static void Play(LiveSound sound, AudioMixer mixer, SceneObject owner)
    {
        lock (Gate)
        {
            foreach (var voice in Playing)
                if (voice is LiveVoice live && live.Sound == sound && live.Owner == owner)
                {
                    live.GoOn();
                    return;
                }
            Add(new LiveVoice(sound, mixer, owner));
        }
    }

    internal static void Stop(LiveSound sound, float seconds)
    {
        lock (Gate)
            foreach (var voice in Playing)
                if (voice is LiveVoice live && live.Sound == sound)
                    live.Stop(seconds);
    }

    internal static void Stop(SoundEvent sound, SceneObject? owner, bool fade)
    {
        lock (Gate)
            foreach (var voice in Playing)
                if (voice.Event == sound && voice.Owner == owner)
                    voice.Stop(fade ? sound.FadeOut : 0);
    }

    internal static void Stop(SoundEvent sound, bool fade)
    {
        lock (Gate)
            foreach (var voice in Playing)
                if (voice.Event == sound)
                    voice.Stop(fade ? sound.FadeOut : 0);
    }

    internal static bool IsPlaying(SoundEvent sound)
    {
        lock (Gate)
            foreach (var voice in Playing)
                if (voice.Event == sound && !voice.IsStopping)
                    return true;
        return false;
    }

    static bool Render(Voice voice)
    {
        if (VoiceRecorder is not { } recorder)
            return voice.Render(voice.Mixer.Dry, voice.Mixer.Room);
        Alone.Clear();
        var goesOn = voice.Render(Alone, voice.Mixer.Room);
        recorder(voice.Event, voice.Owner, Alone);
        voice.Mixer.Dry.Add(Alone, 1, 1);
        return goesOn;
    }

    /// <summary>Once a frame: where everything is, how strong it is, and whose owner is gone.</summary>
    static void Follow()
    {
        ears = AudioListener.Current?.Transform is { } at
            ? new Ears(at.Position, Vector3.Transform(Vector3.UnitX, at.Rotation))
            : Ears.Nowhere;
        lock (Gate)
        {
            room = (Zones.Count > 0 ? Zones[^1].Preset : ReverbPreset.Off).Room();
            foreach (var voice in Playing)
                if (voice.Owner?.IsAlive() == false)
                    voice.Stop(ShortFade);
                else
                    voice.Follow(ears);
        }
        if (Recorder != null || !HasDevice)
            GoOn();
    }

    /// <summary>Brings the sounds up to the game's time when no device does.</summary>
    static void GoOn()
    {
        due += Time.UnscaledDeltaTime;
        for (; due >= SoundBlock.Seconds; due -= SoundBlock.Seconds)
        {
            if (Recorder is not { } recorder)
            {
                SkipBlock();
                continue;
            }
            Render(Unheard);
            recorder(Unheard);
        }
    }

    static void SkipBlock()
    {
        lock (Gate)
        {
            for (var i = Playing.Count - 1; i >= 0; i--)
                if (!Playing[i].Skip())
                    End(i);
            foreach (var mixer in Mixers)
                mixer.Advance();
        }
    }

    static Recording? Find(SoundEvent sound)
    {
        if (sound.Recording.Length == 0) // it stands in for a broken file, which has been told of
            return null;
        var recording = Recording.Find(sound.Recording);
        if (recording == null || sound.Mixer == null)
        {
            Log.Warning($"[Sounds] {sound} has no {(recording == null ? $"recording '{sound.Recording}'" : "mixer")} and stays silent.");
            return null;
        }
        return recording;
    }

    static void Add(Voice voice)
    {
        Include(voice.Mixer);
        voice.Follow(ears);
        Playing.Add(voice);
    }

    static void ShareLoudness(EffectVoice latest)
    {
        var count = 0;
        foreach (var voice in Playing)
            if (voice is EffectVoice effect && effect.BeganWith(latest))
                count++;
        foreach (var voice in Playing)
            if (voice is EffectVoice effect && effect.BeganWith(latest))
                effect.Share = 1f / count;
    }

    static void End(int index)
    {
        var voice = Playing[index];
        Playing.RemoveAt(index);
        if (voice is not EffectVoice effect)
            return;
        effect.Rest();
        Resting.Push(effect);
    }

    /// <summary>The oldest makes way when many play already; false when all of them go on and on.</summary>
    static bool MakeRoom()
    {
        var (count, oldest) = (0, (EffectVoice?)null);
        foreach (var voice in Playing)
            if (voice is EffectVoice { IsStopping: false } effect)
            {
                count++;
                oldest ??= effect.Loops ? null : effect;
            }
        if (count < MostEffects)
            return true;
        oldest?.Stop(ShortFade);
        return oldest != null;
    }

    static void SetVolume(SoundBlock output, float wanted)
    {
        if (volume == 1 && wanted == 1)
            return;
        wanted = Numbers.MoveTowards(volume, wanted, SwitchStep);
        var slope = (wanted - volume) / SoundBlock.Frames;
        for (var i = 0; i < SoundBlock.Frames; i++)
        {
            volume += slope;
            output.Left[i] *= volume;
            output.Right[i] *= volume;
        }
        volume = wanted;
    }

    static void SetMusicPaused(bool paused)
    {
        lock (Gate)
        {
            isMusicPaused = paused;
            foreach (var voice in Playing)
                if (voice is MusicVoice music)
                    music.IsPaused = paused;
        }
    }

    static void Reset()
    {
        lock (Gate)
        {
            for (var i = Playing.Count - 1; i >= 0; i--)
                End(i);
            Mixers.Clear();
            Zones.Clear();
            (surroundings, limiter, room) = (new(), new(Ceiling), ReverbPreset.Off.Room());
        }
        (ears, volume, due, isMusicPaused, Recorder, VoiceRecorder, Heard) = (Ears.Nowhere, 1, 0, false, null, null, null);
        FrameLoop.Add(FramePhase.Cameras, Follow, FollowOrder);
    }
}
