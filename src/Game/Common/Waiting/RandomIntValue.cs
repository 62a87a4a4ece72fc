using Dova.Engine;

namespace Dova.Common;

/// <summary>Another whole number at each reading, from the minimum up to but not including the maximum.</summary>
public sealed class RandomIntValue
{
    public int min;
    public int max;

    public RandomIntValue() { }

    public RandomIntValue(int min, int max) => (this.min, this.max) = (min, max);

    public int Value => RandomSource.Shared.Range(min, max);
}
