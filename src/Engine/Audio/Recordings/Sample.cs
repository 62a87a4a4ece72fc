using Dova.Engine.Baking;

namespace Dova.Engine.Audio;

/// <summary>One take of an effect, unpacked.</summary>
sealed class Sample
{
    const float Scale = 1f / 32768;

    /// <summary>Interleaved, with a frame before the first and three after the last for the curve between frames.</summary>
    readonly short[] frames;

    Sample(int length, bool loops)
    {
        (Length, Loops) = (length, loops);
        frames = new short[2 * (length + 4)];
    }

    public int Length { get; }
    public bool Loops { get; }

    public static Sample Read(StreamedArt recording, RecordingPart part)
    {
        var sample = new Sample(part.Frames, part.Loops);
        RecordingFile.ReadFrames(recording, part, sample.frames.AsSpan(2, 2 * part.Frames));
        if (part.Loops)
        {
            var sound = sample.frames.AsSpan(2, 2 * part.Frames);
            sound[^2..].CopyTo(sample.frames);
            sound[..6].CopyTo(sample.frames.AsSpan(2 * (part.Frames + 1)));
        }
        return sample;
    }

    public (float Left, float Right) At(int frame)
    {
        var i = 2 * (frame + 1);
        return (frames[i] * Scale, frames[i + 1] * Scale);
    }

    /// <summary>Between two frames, on a curve through four.</summary>
    public (float Left, float Right) At(double place)
    {
        var frame = (int)place;
        var share = (float)(place - frame);
        var before = share * (share * (1 - 0.5f * share) - 0.5f);
        var here = 1 + share * share * (1.5f * share - 2.5f);
        var next = share * (0.5f + share * (2 - 1.5f * share));
        var after = 0.5f * share * share * (share - 1);
        var f = frames.AsSpan(2 * frame, 8);
        return ((before * f[0] + here * f[2] + next * f[4] + after * f[6]) * Scale,
            (before * f[1] + here * f[3] + next * f[5] + after * f[7]) * Scale);
    }
}
