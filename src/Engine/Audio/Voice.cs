using static Dova.Engine.Audio.Synthesis.Shapes;

namespace Dova.Engine.Audio;

/// <summary>One thing that sounds now. The main thread says how, once a frame; the mix asks for its frames.</summary>
abstract class Voice
{
    float fade = 1, fading;

    public SoundEvent? Event { get; protected set; }
    public SceneObject? Owner { get; protected set; }
    public AudioMixer Mixer { get; protected set; } = null!;

    /// <summary>It fades out, or has.</summary>
    public bool IsStopping => fading > 0;

    /// <summary>Decibels by which the music steps back now.</summary>
    public virtual float Duck => 0;

    public void Stop(float seconds) => fading = Math.Max(fading, SoundBlock.Seconds / Math.Max(seconds, SoundBlock.Seconds));

    /// <summary>Takes back a stop that hasn't ended yet.</summary>
    public void GoOn() => (fade, fading) = (1, 0);

    /// <summary>Main thread, once a frame.</summary>
    public abstract void Follow(in Ears ears);

    /// <summary>Adds the next block; false when it has ended.</summary>
    public abstract bool Render(SoundBlock dry, SoundBlock room);

    /// <summary>Goes on by a block that nobody hears; false when it has ended.</summary>
    public bool Skip() => NextFade() > 0 && Advance();

    /// <summary>Moves on by a block; false at the end.</summary>
    protected abstract bool Advance();

    /// <summary>What a stop leaves of the loudness at the end of the coming block.</summary>
    protected float NextFade() => fade = Math.Max(0, fade - fading);
}

/// <summary>Where the world is heard from in one frame.</summary>
readonly record struct Ears(Vector3 Position, Vector3 Right)
{
    /// <summary>Nearer than this, a sound doesn't jump from one side to the other.</summary>
    const float Head = 3;

    public static readonly Ears Nowhere = new(Vector3.Zero, Vector3.UnitX);

    /// <summary>How far a point is, and on which side: -1 is left, 1 is right.</summary>
    public (float Metres, float Pan) Locate(Vector3 point)
    {
        var way = point - Position;
        var metres = way.Length();
        return (metres, 0.8f * Vector3.Dot(way, Right) / Math.Max(metres, Head));
    }

    /// <summary>What is left of a sound at a distance.</summary>
    public static float Gain(float metres, float near, float reach) =>
        near / Math.Max(metres, near) * Ramp(metres, reach, reach * 0.7f);
}
