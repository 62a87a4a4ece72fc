using Dova.Engine.Audio.Synthesis;

namespace Dova.Engine.Audio;

/// <summary>Takes the highs of both sides away. It comes and goes over a block: a filter that begins at once is heard as a tick.</summary>
sealed class Muffler
{
    readonly Filter left = new(), right = new();
    float share, target, slope;

    /// <summary>For a sound that begins: it is muffled from its first frame on, or not.</summary>
    public void Start(bool isOn)
    {
        left.Clear();
        right.Clear();
        share = target = isOn ? 1 : 0;
    }

    /// <summary>Settles the coming block; false when it is to be left as it is.</summary>
    public bool Begin(bool isOn, float hertz)
    {
        share = target;
        if (share == 0 && !isOn)
            return false;
        if (share == 0)
            Start(false);
        left.Tune(hertz);
        right.Tune(hertz);
        target = isOn ? 1 : 0;
        slope = (target - share) / SoundBlock.Frames;
        return true;
    }

    /// <summary>The block's next frame.</summary>
    public (float Left, float Right) Next(float leftSide, float rightSide)
    {
        share += slope;
        return (leftSide + (left.Low(leftSide) - leftSide) * share, rightSide + (right.Low(rightSide) - rightSide) * share);
    }

    /// <summary>The whole block.</summary>
    public void Render(SoundBlock block, bool isOn, float hertz)
    {
        if (!Begin(isOn, hertz))
            return;
        for (var i = 0; i < SoundBlock.Frames; i++)
            (block.Left[i], block.Right[i]) = Next(block.Left[i], block.Right[i]);
    }
}
