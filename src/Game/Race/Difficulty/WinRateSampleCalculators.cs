using Dova.Engine;

namespace Dova.Core.Difficulty;

/// <summary>Says by how much a race changes the win rate.</summary>
[NamedInJson]
public interface IWinRateSampleCalculator
{
    /// <param name="placeIndex">0 for the winner.</param>
    float CalculateSample(int placeIndex);
}

/// <summary>Only victory counts.</summary>
public sealed class SimpleWinRateSampleCalculator : IWinRateSampleCalculator
{
    public float winSample = 0.1f;
    public float loseSample = -0.1f;

    public float CalculateSample(int placeIndex) => placeIndex == 0 ? winSample : loseSample;
}

/// <summary>Each place has its own worth; those beyond the last share it.</summary>
public sealed class PlaceBasedWinRateSampleCalculator : IWinRateSampleCalculator
{
    public float[] samples = [];

    public float CalculateSample(int placeIndex) => samples is { Length: > 0 } ? samples[Math.Clamp(placeIndex, 0, samples.Length - 1)] : 0;
}
