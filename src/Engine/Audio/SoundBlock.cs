using Dova.Engine.Audio.Synthesis;

namespace Dova.Engine.Audio;

/// <summary>A moment of stereo sound: the mix is made in such steps.</summary>
public sealed class SoundBlock
{
    /// <summary>Its length.</summary>
    public const int Frames = 256;

    /// <summary>How long one block sounds.</summary>
    public const float Seconds = (float)Frames / Units.Rate;

    /// <summary>The two sides, full scale at 1.</summary>
    public readonly float[] Left = new float[Frames], Right = new float[Frames];

    /// <summary>Makes it silence.</summary>
    public void Clear()
    {
        Array.Clear(Left);
        Array.Clear(Right);
    }

    /// <summary>Adds another block, its loudness moving from one gain to the other.</summary>
    internal void Add(SoundBlock other, float gain, float target)
    {
        if (gain == 0 && target == 0)
            return;
        var slope = (target - gain) / Frames;
        for (var i = 0; i < Frames; i++)
        {
            gain += slope;
            Left[i] += other.Left[i] * gain;
            Right[i] += other.Right[i] * gain;
        }
    }
}
