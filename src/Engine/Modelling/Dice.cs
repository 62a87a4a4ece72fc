namespace Dova.Engine.Modelling;

/// <summary>Repeatable chance: the same seed always builds the same things.</summary>
public sealed class Dice(int seed)
{
    readonly Random random = new(seed);

    public float Between(float low, float high) => float.Lerp(low, high, random.NextSingle());

    /// <summary>Both ends can come up.</summary>
    public int Between(int low, int high) => random.Next(low, high + 1);

    public bool Chance(float share) => random.NextSingle() < share;

    public T Pick<T>(IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];
}
