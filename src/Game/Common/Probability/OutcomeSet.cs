namespace Dova.Common.Probability;

/// <summary>Outcomes, each at most once.</summary>
public sealed class OutcomeSet<T>
{
    readonly HashSet<RandomOutcome<T>> outcomes = [];

    public IReadOnlyCollection<RandomOutcome<T>> Outcomes => outcomes;

    public int Count => outcomes.Count;

    public bool TryAdd(RandomOutcome<T> outcome) => outcomes.Add(outcome);

    public bool TryRemove(RandomOutcome<T> outcome) => outcomes.Remove(outcome);

    public bool Contains(RandomOutcome<T> outcome) => outcomes.Contains(outcome);

    /// <summary>Adds all of the other set, which keeps them.</summary>
    public void Merge(OutcomeSet<T> set)
    {
        foreach (var outcome in set)
            outcomes.Add(outcome);
    }

    public void Clear() => outcomes.Clear();

    /// <summary>Walks the outcomes without allocating.</summary>
    public HashSet<RandomOutcome<T>>.Enumerator GetEnumerator() => outcomes.GetEnumerator();
}
