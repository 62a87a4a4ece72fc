using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;

namespace Dova.Engine.Audio;

/// <summary>A state of one mixer that it can be led to.</summary>
[NeedsItsFile]
public sealed class MixerSnapshot : Asset
{
    /// <summary>Whose state it is.</summary>
    public AudioMixer Mixer = null!;

    /// <summary>Decibels on top of the mixer's own volume.</summary>
    public float Volume;

    /// <summary>Everything above is taken away, in hertz.</summary>
    public float Ceiling = MixerState.Clear;

    /// <summary>How loud the group rings in a hall of its own, in decibels.</summary>
    public float Hall = MixerState.Mute;

    /// <summary>It comes on top of the mixer's other state: one is led without asking who leads the other.</summary>
    public bool IsOnTop;

    /// <summary>Leads the mixer here from wherever it is, in real time.</summary>
    public void TransitionTo(float seconds) => Mixer.Blend(new(Volume, Ceiling, Hall), IsOnTop, seconds);
}

/// <summary>What a snapshot settles, at one moment.</summary>
readonly record struct MixerState(float Volume, float Ceiling, float Hall)
{
    public const float Clear = 20000, Mute = -80;

    public static readonly MixerState Open = new(0, Clear, Mute);

    /// <summary>Loudness moves by gain, so that silence is reached and left without a pause.</summary>
    public MixerState Towards(MixerState other, float share) => new(
        Loudness(Volume, other.Volume, share), Glide(share, 1, Ceiling, other.Ceiling), Loudness(Hall, other.Hall, share));

    public MixerState Under(MixerState top) => new(Volume + top.Volume, Math.Min(Ceiling, top.Ceiling), Math.Max(Hall, top.Hall));

    static float Loudness(float from, float to, float share) =>
        share >= 1 ? to : Units.Decibels(Mix(Units.Gain(from), Units.Gain(to), share));
}

/// <summary>A state on its way to another.</summary>
sealed class MixerBlend
{
    MixerState from = MixerState.Open, to = MixerState.Open;
    float share = 1, pace;

    public MixerState Now { get; private set; } = MixerState.Open;

    public void Lead(MixerState target, float seconds)
    {
        (from, to, share) = (Now, target, 0);
        pace = SoundBlock.Seconds / Math.Max(seconds, SoundBlock.Seconds);
    }

    /// <summary>Moves on by a block.</summary>
    public void Advance()
    {
        if (share >= 1)
            return;
        share = Math.Min(1, share + pace);
        Now = from.Towards(to, share);
    }
}
