using Dova.Engine;

namespace Dova.Common.Probability;

public abstract class BaseRandomSampler
{
    int currentSeed;

    /// <summary>Seeded from the shared numbers: samplers made together differ, and a seeded race repeats.</summary>
    protected BaseRandomSampler() => SetSeed(RandomSource.Shared.Range(int.MinValue, int.MaxValue));

    protected RandomSource Randomizer { get; private set; } = null!;

    /// <summary>Starts the sequence of this seed from its beginning.</summary>
    public void SetSeed(int seed)
    {
        currentSeed = seed;
        CreateRandomizer(seed);
    }

    public override string ToString() => $"{GetType().Name} (seed {currentSeed})";

    void CreateRandomizer(int seed) => Randomizer = new RandomSource(seed);
}
