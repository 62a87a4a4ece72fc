namespace Dova.Common.Probability;

/// <summary>Even samples bent by a function.</summary>
public sealed class FunctionRandomSampler(Func<double, double> samplerFunction) : BaseRandomSampler, IProbabilitySampler
{
    static readonly Func<double, double> Identity = sample => sample;

    /// <summary>Samples as even as they come.</summary>
    public static FunctionRandomSampler Even() => new(Identity);

    public double NextSample() => samplerFunction(Randomizer.Next());
}
