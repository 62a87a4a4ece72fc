using Dova.Engine.Audio.Synthesis;

namespace Dova.Engine.Audio;

/// <summary>
/// One group of sounds that is mixed on its own, such as the music. Its volume follows its snapshots until somebody sets the
/// parameter that carries it.
/// </summary>
[NeedsItsFile]
public sealed class AudioMixer : Asset
{
    /// <summary>The name under which the volume can be set.</summary>
    public string VolumeParameter = "";

    /// <summary>Decibels before any snapshot.</summary>
    public float Volume;

    /// <summary>Steps back when loud sounds ask for room.</summary>
    public bool IsDucked;

    readonly Muffler near = new(), far = new();
    readonly MixerBlend usual = new(), onTop = new();
    MixerState now = MixerState.Open;
    float gain = -1, ducked, ringing;
    float set = float.NaN, setGain, grip;
    Reverb? hall;
    SoundBlock? ring;

    internal bool IsMuted => Decibels <= MixerState.Mute;

    internal SoundBlock Dry { get; } = new();

    /// <summary>What its voices send to the place they are heard in.</summary>
    internal SoundBlock Room { get; } = new();

    /// <summary>Gives the parameter's value in decibels; false when this mixer has none of that name.</summary>
    public bool TryGetParameter(string name, out float decibels)
    {
        decibels = Decibels;
        return Exposes(name);
    }

    /// <summary>Takes the parameter out of the hands of the snapshots. At -80 dB and below the group is silent.</summary>
    public bool SetParameter(string name, float decibels)
    {
        if (Exposes(name))
            set = decibels;
        return Exposes(name);
    }

    /// <summary>Gives the parameter back to the active snapshot.</summary>
    public bool ClearParameter(string name)
    {
        if (Exposes(name))
            set = float.NaN;
        return Exposes(name);
    }

    float Decibels => float.IsNaN(set) ? Volume + now.Volume : set;

    internal void Blend(MixerState target, bool isOnTop, float seconds)
    {
        lock (Sounds.Gate)
        {
            if (target.Hall > MixerState.Mute)
            {
                hall ??= new Reverb(ReverbPreset.Hall.Room() with { Level = 0 });
                ring ??= new SoundBlock();
            }
            (isOnTop ? onTop : usual).Lead(target, seconds);
            Sounds.Include(this);
        }
    }

    /// <summary>Moves on by a block towards its snapshots, or towards what the parameter asks for.</summary>
    internal void Advance()
    {
        usual.Advance();
        onTop.Advance();
        now = usual.Now.Under(onTop.Now);
        var asked = set;
        var isSet = !float.IsNaN(asked);
        if (isSet)
            setGain = Loudness(asked);
        var isUnheard = gain < 0;
        grip = Numbers.MoveTowards(grip, isSet ? 1 : 0, isUnheard ? 1 : Sounds.SwitchStep);
    }

    /// <summary>Adds what its voices have rendered to the whole mix.</summary>
    internal void Render(SoundBlock output, SoundBlock echoes, float duck)
    {
        Advance();
        if (hall != null && ring != null)
            Ring(hall, ring);
        var isMuffled = now.Ceiling < MixerState.Clear * 0.99f;
        near.Render(Dry, isMuffled, now.Ceiling);
        far.Render(Room, isMuffled, now.Ceiling);

        // The group makes room at once and comes back slowly.
        var wanted = IsDucked ? duck : 0;
        ducked += (wanted - ducked) * Units.Smoothing(wanted > ducked ? 0.03f : 0.4f, SoundBlock.Seconds);
        var target = Shapes.Mix(Loudness(Volume + now.Volume), setGain, grip) * Units.Gain(-ducked);
        if (gain < 0)
            gain = target;
        output.Add(Dry, gain, target);
        echoes.Add(Room, gain, target);
        gain = target;
    }

    void Ring(Reverb hall, SoundBlock ring)
    {
        var level = Loudness(now.Hall);
        ring.Clear();
        ring.Add(Dry, ringing > 0 ? 1 : 0, level > 0 ? 1 : 0);
        hall.Render(ring.Left, ring.Right);
        Dry.Add(ring, ringing, level);
        ringing = level;
    }

    static float Loudness(float decibels) => decibels <= MixerState.Mute ? 0 : Units.Gain(decibels);

    bool Exposes(string name) => name.Length > 0 && name == VolumeParameter;
}
