using Dova.Engine;

namespace Dova.Common.Probability;

public abstract class BaseRandomSampler
{
    int currentSeed;

    /// <summary>Seeded from the shared numbers: samplers made together differ, and a seeded race repeats.</summary>
    protected BaseRandomSampler()
    {
        currentSeed = RandomSource.Shared.Range(int.MinValue, int.MaxValue);
        Randomizer = new RandomSource(currentSeed);
    }

    protected RandomSource Randomizer { get; }

    /// <summary>Starts the sequence of this seed from its beginning.</summary>
    public void SetSeed(int seed)
    {
        currentSeed = seed;
        Randomizer.Reseed(seed);
    }

    public override string ToString() => $"{GetType().Name} (seed {currentSeed})";
}
