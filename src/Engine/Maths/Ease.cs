namespace Dova.Engine;

/// <summary>How a change gets under way and comes to rest.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}

/// <summary>The curves behind <see cref="Ease"/>: progress over time, both from 0 to 1. Some overshoot on the way.</summary>
public static class Easing
{
    const float C1 = 1.70158f;
    const float C2 = C1 * 1.525f;
    const float C3 = C1 + 1;
    const float C4 = 2 * MathF.PI / 3;
    const float C5 = 2 * MathF.PI / 4.5f;
    const float N1 = 7.5625f;
    const float D1 = 2.75f;

    /// <summary>How much of the way is done at a share of the time; some eases overshoot 0 and 1.</summary>
    public static float At(Ease ease, float t) => ease switch
    {
        Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
        Ease.InOutSine => -(MathF.Cos(MathF.PI * t) - 1) / 2,
        Ease.InQuad => In(t, 2),
        Ease.OutQuad => Out(t, 2),
        Ease.InOutQuad => InOut(t, 2),
        Ease.InCubic => In(t, 3),
        Ease.OutCubic => Out(t, 3),
        Ease.InOutCubic => InOut(t, 3),
        Ease.InQuart => In(t, 4),
        Ease.OutQuart => Out(t, 4),
        Ease.InOutQuart => InOut(t, 4),
        Ease.InQuint => In(t, 5),
        Ease.OutQuint => Out(t, 5),
        Ease.InOutQuint => InOut(t, 5),
        Ease.InExpo => t == 0 ? 0 : MathF.Pow(2, 10 * t - 10),
        Ease.OutExpo => t == 1 ? 1 : 1 - MathF.Pow(2, -10 * t),
        Ease.InOutExpo => t is 0 or 1 ? t : t < 0.5f ? MathF.Pow(2, 20 * t - 10) / 2 : (2 - MathF.Pow(2, 10 - 20 * t)) / 2,
        Ease.InCirc => 1 - MathF.Sqrt(1 - t * t),
        Ease.OutCirc => MathF.Sqrt(1 - (t - 1) * (t - 1)),
        Ease.InOutCirc => t < 0.5f ? (1 - MathF.Sqrt(1 - Square(2 * t))) / 2 : (MathF.Sqrt(1 - Square(2 - 2 * t)) + 1) / 2,
        Ease.InBack => C3 * In(t, 3) - C1 * t * t,
        Ease.OutBack => 1 + C3 * In(t - 1, 3) + C1 * Square(t - 1),
        Ease.InOutBack => t < 0.5f
            ? Square(2 * t) * ((C2 + 1) * 2 * t - C2) / 2
            : (Square(2 * t - 2) * ((C2 + 1) * (2 * t - 2) + C2) + 2) / 2,
        Ease.InElastic => t is 0 or 1 ? t : -MathF.Pow(2, 10 * t - 10) * MathF.Sin((10 * t - 10.75f) * C4),
        Ease.OutElastic => t is 0 or 1 ? t : MathF.Pow(2, -10 * t) * MathF.Sin((10 * t - 0.75f) * C4) + 1,
        Ease.InOutElastic => t is 0 or 1 ? t : t < 0.5f
            ? -MathF.Pow(2, 20 * t - 10) * MathF.Sin((20 * t - 11.125f) * C5) / 2
            : MathF.Pow(2, 10 - 20 * t) * MathF.Sin((20 * t - 11.125f) * C5) / 2 + 1,
        Ease.InBounce => 1 - Bounce(1 - t),
        Ease.OutBounce => Bounce(t),
        Ease.InOutBounce => t < 0.5f ? (1 - Bounce(1 - 2 * t)) / 2 : (1 + Bounce(2 * t - 1)) / 2,
        _ => t,
    };

    static float In(float t, int power)
    {
        var result = t;
        while (--power > 0)
            result *= t;
        return result;
    }

    static float Out(float t, int power) => 1 - In(1 - t, power);

    static float InOut(float t, int power) => t < 0.5f ? In(2 * t, power) / 2 : 1 - In(2 - 2 * t, power) / 2;

    static float Square(float t) => t * t;

    static float Bounce(float t) =>
        t < 1 / D1 ? N1 * t * t
        : t < 2 / D1 ? N1 * Square(t - 1.5f / D1) + 0.75f
        : t < 2.5f / D1 ? N1 * Square(t - 2.25f / D1) + 0.9375f
        : N1 * Square(t - 2.625f / D1) + 0.984375f;
}
