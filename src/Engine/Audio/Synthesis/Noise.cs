using static Dova.Engine.Audio.Synthesis.Shapes;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>Chance for sounds: the same seed gives the same sound.</summary>
public sealed class Noise(uint seed)
{
    uint state = (seed + 1) * 2654435761u | 1;
    float slow, middle, fast;
    float from, to, share = 1;

    /// <summary>Between -1 and 1, all frequencies alike.</summary>
    public float White()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state * (1f / int.MaxValue);
    }

    /// <summary>Falls by 3 dB per octave, like wind, tyres and flames.</summary>
    public float Pink()
    {
        var white = White();
        slow = 0.99765f * slow + white * 0.0990460f;
        middle = 0.963f * middle + white * 0.2965164f;
        fast = 0.57f * fast + white * 1.0526913f;
        return (slow + middle + fast + white * 0.1848f) * 0.3f;
    }

    /// <summary>A soft random walk between -1 and 1 that turns the given number of times a second.</summary>
    public float Drift(float hertz)
    {
        if (share >= 1)
            (from, to, share) = (to, White(), 0);
        share += hertz / Units.Rate;
        return Mix(from, to, Ramp(share, 0, 1));
    }

    /// <summary>A number drawn evenly from a range.</summary>
    public float Between(float low, float high) => Mix(low, high, White() * 0.5f + 0.5f);

    /// <summary>True about so many times a second when asked once a frame of sound.</summary>
    public bool Chance(float perSecond) => White() * 0.5f + 0.5f < perSecond / Units.Rate;
}
