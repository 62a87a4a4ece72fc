namespace Dova.Common.Probability;

/// <summary>Samples drawn from a table, entries of which can be taken out for a while.</summary>
public sealed class TableRandomSampler(double[] samples) : BaseRandomSampler, IProbabilitySampler
{
    readonly double[] allSamples = samples;
    readonly List<double> samplesTable = [.. samples];

    public IReadOnlyList<double> SamplesTable => samplesTable;

    public void ExcludeSample(int sampleIndex) => samplesTable.RemoveAt(sampleIndex);

    public void IncludeSample(double sample, int sampleIndex) => samplesTable.Insert(sampleIndex, sample);

    public void ResetSamples()
    {
        samplesTable.Clear();
        samplesTable.AddRange(allSamples);
    }

    public double NextSample() => samplesTable[(int)(Randomizer.Next() * samplesTable.Count)];
}
