using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Play;

/// <summary>What some voices added to a recording, apart from all others.</summary>
sealed class Stem
{
    readonly List<(int Start, float[] Left, float[] Right)> blocks = [];

    /// <summary>The stretches in which it sounded without a break, in frames of the recording.</summary>
    public List<(int Start, int End)> Playings { get; } = [];

    public void Add(int start, SoundBlock block)
    {
        blocks.Add((start, [.. block.Left], [.. block.Right]));
        if (Playings.Count > 0 && Playings[^1].End >= start)
            Playings[^1] = (Playings[^1].Start, start + SoundBlock.Frames);
        else
            Playings.Add((start, start + SoundBlock.Frames));
    }

    /// <summary>Adds it where it lies in the mix, which its limiter delays. A gain of -1 takes it out of the mix.</summary>
    public Wave AddTo(Wave wave, float gain = 1)
    {
        foreach (var (start, left, right) in blocks)
            for (int i = 0, at = start + Limiter.Step; i < left.Length && at < wave.Length; i++, at++)
            {
                wave.Left[at] += gain * left[i];
                wave.Right[at] += gain * right[i];
            }
        return wave;
    }
}
