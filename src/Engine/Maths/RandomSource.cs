namespace Dova.Engine;

/// <summary>Random numbers that repeat for the same seed. Draws allocate nothing; one source belongs to one thread.</summary>
public sealed class RandomSource
{
    ulong state;

    /// <summary>The same seed gives the same numbers on every machine.</summary>
    public RandomSource(int seed) => Reseed(seed);

    /// <summary>
    /// What everything draws from that has no source of its own. Reseed it and a whole race repeats; resetting the engine does so.
    /// </summary>
    public static RandomSource Shared { get; } = new(Environment.TickCount);

    /// <summary>Starts the sequence of this seed from its beginning.</summary>
    public void Reseed(int seed) => state = (uint)seed;

    /// <summary>From 0 up to, not including, 1.</summary>
    public double Next() => (NextBits() >> 11) * (1.0 / (1UL << 53));

    /// <summary>Between the two ends, both possible.</summary>
    public float Range(float min, float max) => (float)(min + ((double)max - min) * ((NextBits() >> 11) * (1.0 / ((1UL << 53) - 1))));

    /// <summary>From <paramref name="min"/> up to, not including, <paramref name="max"/>; the minimum when nothing lies between.</summary>
    public int Range(int min, int max) => max <= min ? min : (int)(min + (long)(Next() * ((long)max - min)));

    /// <summary>True with this probability, 0 to 1.</summary>
    public bool Chance(double probability) => Next() < probability;

    /// <summary>A direction, all equally likely.</summary>
    public Vector3 OnUnitSphere()
    {
        var z = Range(-1f, 1f);
        var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
        var r = MathF.Sqrt(MathF.Max(0, 1 - z * z));
        return new Vector3(r * cos, r * sin, z);
    }

    /// <summary>A point, all equally likely.</summary>
    public Vector3 InsideUnitSphere() => OnUnitSphere() * MathF.Cbrt((float)Next());

    /// <summary>A Weyl sequence with its bits mixed.</summary>
    ulong NextBits()
    {
        var z = state += 0x9E3779B97F4A7C15;
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
        z = (z ^ z >> 27) * 0x94D049BB133111EB;
        return z ^ z >> 31;
    }
}
