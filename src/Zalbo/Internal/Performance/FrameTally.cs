namespace Brimlo.Internal;

/// <summary>The frames of a stretch of time.</summary>
struct FrameTally
{
    /// <summary>A frame of this many seconds is felt as a stutter.</summary>
    const float SpikeTime = 0.05f;

    int frames;

    public float Seconds { get; private set; }
    public int Spikes { get; private set; }
    public readonly int Rate => Seconds > 0 ? (int)MathF.Round(frames / Seconds) : 0;

    public void Add(float frameTime)
    {
        frames++;
        Seconds += frameTime;
        if (frameTime >= SpikeTime)
            Spikes++;
    }
}
