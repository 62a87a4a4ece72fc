namespace Dova.Common.Probability;

/// <summary>A repeatable sequence of samples from 0 up to 1.</summary>
public interface IProbabilitySampler
{
    double NextSample();

    void SetSeed(int seed);
}
