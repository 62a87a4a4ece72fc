using static Dova.Engine.Audio.Synthesis.Shapes;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>What sounded a while ago.</summary>
public sealed class DelayLine(float longestSeconds)
{
    readonly float[] ring = new float[(int)BitOperations.RoundUpToPowerOf2((uint)(longestSeconds * Units.Rate) + 4)];
    int head;

    /// <summary>Takes the next frame.</summary>
    public void Write(float value) => ring[head = head + 1 & ring.Length - 1] = value;

    /// <summary>What was written so many frames ago.</summary>
    public float Read(int frames) => ring[head - frames & ring.Length - 1];

    /// <summary>The same between two frames.</summary>
    public float Read(float frames)
    {
        var whole = (int)frames;
        return Mix(Read(whole), Read(whole + 1), frames - whole);
    }

    /// <summary>Smears a signal in time without colouring it.</summary>
    public float Diffuse(float input, int frames, float amount = 0.6f)
    {
        var late = Read(frames - 1);
        var stored = input - amount * late;
        Write(stored);
        return late + amount * stored;
    }
}
