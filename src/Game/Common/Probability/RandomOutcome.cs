namespace Dova.Common.Probability;

/// <summary>An item of a shuffled picker and how often it was drawn. Two outcomes of one item are two outcomes.</summary>
public sealed class RandomOutcome<T>(T item, double weight)
{
    public T Item { get; } = item;
    public double Weight { get; set; } = weight;
    public int PickCount { get; private set; }

    public RandomOutcome<T> Pick()
    {
        PickCount++;
        return this;
    }

    public void ResetPicks() => PickCount = 0;
}
