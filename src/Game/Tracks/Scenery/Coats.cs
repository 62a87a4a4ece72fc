using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Short ways to paint the city, and to let chance choose.</summary>
public static class Coats
{
    const int Woven = 1;

    /// <summary>The style of thin things that are tufts of leaves.</summary>
    public const int Leafy = 2;

    /// <summary>Style and seed select patterns of the kind's shader.</summary>
    public static Paint Coat(this Color color, float gloss = 0.15f, float glow = 0, int style = 0, int seed = 0) =>
        new(color, new Finish(1 - gloss, Glow: glow), new Vector2(style, seed));

    /// <summary>Glow 1 is the brightest lamp.</summary>
    public static Paint Lamp(this Color color, float glow) => color.Coat(glow: glow);

    /// <summary>For thin things: lets the sun glow through.</summary>
    public static Paint Cloth(this Color color) => color.Coat(0.1f, style: Woven);

    /// <summary>For thin things: a breeze moves the place by about so many metres.</summary>
    public static Paint Loose(this Paint paint, float metres) => paint with { Pattern = paint.Pattern with { Y = metres } };

    public static T Pick<T>(this RandomSource dice, IReadOnlyList<T> choices) => choices[dice.Range(0, choices.Count)];
}
