using Dova.Engine;

namespace Dova.Common.Probability;

/// <summary>
/// A weighted shuffle bag: each item comes at most <see cref="MaxInSet"/> times until the bag is filled again, and one that came
/// too often in a row sits out a draw.
/// </summary>
public sealed class WeightedShuffledOutcomePicker<T>
{
    readonly OutcomeSet<T> includedOutcomes = new();
    readonly OutcomeSet<T> excludedOutcomes = new();
    readonly OutcomeSet<T> postponedOutcomes = new();
    readonly IProbabilitySampler probabilitySampler = FunctionRandomSampler.Even();
    double totalWeight;
    RandomOutcome<T>? lastOutcome;
    int sameOutcomeCount;

    public WeightedShuffledOutcomePicker(T[]? items, float[]? weights)
    {
        if (items == null || weights == null)
        {
            Log.Warning("Items or weights are null");
            return;
        }
        if (items.Length != weights.Length)
            Log.Warning("Items and weights are not the same length");
        for (var i = 0; i < items.Length; i++)
            includedOutcomes.TryAdd(new RandomOutcome<T>(items[i], i < weights.Length ? weights[i] : 1));
        totalWeight = CalculateTotalWeight(includedOutcomes);
    }

    /// <summary>Draws of an item until it waits for the bag to be filled again.</summary>
    public int MaxInSet { get; set; } = 1;

    /// <summary>Repeats in a row after which an item sits out one draw.</summary>
    public int MaxInRow { get; set; } = 1;

    public T? Pick()
    {
        var sample = probabilitySampler.NextSample();
        if (includedOutcomes.Count == 0)
            Refill();
        if (Choose(sample * totalWeight) is not { } outcome)
        {
            Log.Warning("Pick called on a picker without items. Returning default value.");
            return default;
        }

        if (outcome.Pick().PickCount == MaxInSet)
        {
            outcome.ResetPicks();
            includedOutcomes.TryRemove(outcome);
            excludedOutcomes.TryAdd(outcome);
        }
        UpdateLastOutcome(outcome);
        totalWeight = CalculateTotalWeight(includedOutcomes);
        return outcome.Item;
    }

    void Refill()
    {
        MoveAll(excludedOutcomes, includedOutcomes);
        // An only item can't sit out.
        if (includedOutcomes.Count == 0)
            MoveAll(postponedOutcomes, includedOutcomes);
        totalWeight = CalculateTotalWeight(includedOutcomes);
    }

    RandomOutcome<T>? Choose(double target)
    {
        RandomOutcome<T>? last = null;
        var sum = 0.0;
        foreach (var outcome in includedOutcomes)
        {
            last = outcome;
            sum += outcome.Weight;
            if (sum >= target)
                break;
        }
        return last;
    }

    void UpdateLastOutcome(RandomOutcome<T> outcome)
    {
        MoveAll(postponedOutcomes, includedOutcomes);
        if (outcome != lastOutcome)
        {
            lastOutcome = outcome;
            sameOutcomeCount = 0;
            return;
        }
        if (++sameOutcomeCount != MaxInRow)
            return;
        sameOutcomeCount = 0;
        if (includedOutcomes.TryRemove(outcome))
            postponedOutcomes.TryAdd(outcome);
    }

    static void MoveAll(OutcomeSet<T> from, OutcomeSet<T> to)
    {
        to.Merge(from);
        from.Clear();
    }

    static double CalculateTotalWeight(OutcomeSet<T> set)
    {
        var total = 0.0;
        foreach (var outcome in set)
            total += outcome.Weight;
        return total;
    }
}
