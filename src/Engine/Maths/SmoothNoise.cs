namespace Dova.Engine;

/// <summary>Chance without jumps: neighbouring places have neighbouring values. The same place always has the same value.</summary>
public static class SmoothNoise
{
    /// <summary>Between -1 and 1, around 0. Each seed is a noise of its own.</summary>
    public static float Sample(double place, int seed = 0)
    {
        var left = Math.Floor(place);
        var t = (float)(place - left);
        var cell = (long)left;
        var blend = t * t * t * (t * (t * 6 - 15) + 10);
        // Slopes at whole places meet in between; twice their middle fills the range.
        return 2 * Numbers.Lerp(Slope(cell, seed) * t, Slope(cell + 1, seed) * (t - 1), blend);
    }

    static float Slope(long cell, int seed)
    {
        var bits = (uint)cell * 0x9E3779B1u ^ (uint)seed * 0x85EBCA77u;
        bits = (bits ^ bits >> 15) * 0x2C1B3C6Du;
        bits = (bits ^ bits >> 12) * 0x297A2D39u;
        bits ^= bits >> 15;
        return bits / (float)uint.MaxValue * 2 - 1;
    }
}
