/*
 * Draws items with chances proportional to their weights. The constructor pairs items and weights
 * by index and adds up the total once; Pick scales a fresh sample by it and walks the running sum
 * until that reaches the target. Draws remove nothing, so items can repeat.
 */
using Dova.Engine;

namespace Dova.Common.Probability;

/// <summary>Independent draws: an item's chance is its weight over the total.</summary>
public sealed class WeightedRandomOutcomePicker<T>
{
    readonly T[] items;
    /// <summary>
    /// Kept without copying: a weight changed from outside later would leave totalWeight stale.
    /// </summary>
    readonly float[] weights;
    readonly double totalWeight;
    readonly int validSamplesCount;
    readonly IProbabilitySampler probabilitySampler = FunctionRandomSampler.Even();

    public WeightedRandomOutcomePicker(T[]? items, float[]? weights)
    {
        this.items = items ?? [];
        this.weights = weights ?? [];
        if (this.items.Length == 0 || this.weights.Length == 0)
        {
            Log.Error("Items or weights are null or empty");
            return;
        }

        validSamplesCount = Math.Min(this.items.Length, this.weights.Length);
        if (this.items.Length != this.weights.Length)
            Log.Warning($"Items ({this.items.Length}) and weights ({this.weights.Length}) length mismatch. "
                + $"Using first {validSamplesCount} elements.");

        for (var i = 0; i < validSamplesCount; i++)
            if (this.weights[i] < 0)
                Log.Error($"Negative weight detected at index {i}. Weights should be positive.");
            else
                totalWeight += this.weights[i];
    }

    public T? Pick()
    {
        if (validSamplesCount == 0 || totalWeight <= 0)
        {
            Log.Warning("Pick called on empty or invalid picker. Returning default value.");
            return default;
        }

        var target = probabilitySampler.NextSample() * totalWeight;
        var sum = 0.0;
        for (var i = 0; i < validSamplesCount; i++)
        {
            // Negative weights count as 0, as in the total. With weights 1 and 3, a sample of 0.5
            // gives target 2: the sums run 1, 4, and the second item is returned.
            sum += Math.Max(0, weights[i]);
            if (sum >= target)
                return items[i];
        }
        return items[^1];
    }
}
