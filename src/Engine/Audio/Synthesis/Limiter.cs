using static System.MathF;
using static Dova.Engine.Audio.Synthesis.Units;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>Looks one step ahead and lowers the level just enough that no peak passes the ceiling.</summary>
public sealed class Limiter(float ceiling = -1, float recovery = 0.25f)
{
    /// <summary>Frames that it looks ahead.</summary>
    public const int Step = 64;

    readonly float ceiling = Gain(ceiling), rise = (float)Step / Rate / recovery;
    readonly float[] heldLeft = new float[Step], heldRight = new float[Step];
    float allowed = 1, level = 1;

    /// <summary>Live: in place, one step late. Takes whole steps of 64 frames.</summary>
    public void Render(Span<float> left, Span<float> right)
    {
        for (var start = 0; start < left.Length; start += Step)
        {
            var peak = 0f;
            for (var i = start; i < start + Step; i++)
                peak = Max(peak, Max(Abs(left[i]), Abs(right[i])));
            var now = level;
            var slope = (Next(peak) - now) / Step;
            for (var i = 0; i < Step; i++)
            {
                now += slope;
                (heldLeft[i], left[start + i]) = (left[start + i], heldLeft[i] * now);
                (heldRight[i], right[start + i]) = (right[start + i], heldRight[i] * now);
            }
        }
    }

    /// <summary>Finished recordings of one length that will sound together: their sum keeps to the ceiling.</summary>
    public void Render(params Wave[] parts)
    {
        var length = parts[0].Length;
        var now = Next(Peak(parts, 0));
        for (var start = 0; start < length; start += Step)
        {
            var slope = (Next(Peak(parts, start + Step)) - now) / Step;
            for (var i = start; i < Math.Min(start + Step, length); i++)
            {
                now += slope;
                foreach (var part in parts)
                {
                    part.Left[i] *= now;
                    part.Right[i] *= now;
                }
            }
        }
    }

    /// <summary>Takes the peak of the coming step, gives the level to reach by the end of the present one.</summary>
    float Next(float comingPeak)
    {
        var coming = Min(1, ceiling / Max(comingPeak, 1e-6f));
        level = Min(Min(allowed, coming), level + rise);
        allowed = coming;
        return level;
    }

    static float Peak(Wave[] parts, int start)
    {
        var peak = 0f;
        for (var i = start; i < Math.Min(start + Step, parts[0].Length); i++)
        {
            var (left, right) = (0f, 0f);
            foreach (var part in parts)
                (left, right) = (left + part.Left[i], right + part.Right[i]);
            peak = Max(peak, Max(Abs(left), Abs(right)));
        }
        return peak;
    }
}
