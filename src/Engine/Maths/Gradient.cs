namespace Dova.Engine;

/// <summary>A colour at a place of a gradient; its opacity doesn't count.</summary>
public record struct ColorKey(Color Color, float Time);

/// <summary>An opacity at a place of a gradient.</summary>
public record struct AlphaKey(float Alpha, float Time);

/// <summary>Colours over 0 to 1. Colour and opacity have keys of their own, in order of time. A new one is white throughout.</summary>
public sealed class Gradient
{
    public ColorKey[] ColorKeys = [new(Color.White, 0), new(Color.White, 1)];
    public AlphaKey[] AlphaKeys = [new(1, 0), new(1, 1)];

    public Gradient() { }

    /// <summary>Colours, with their opacity, at even distances.</summary>
    public Gradient(params ReadOnlySpan<Color> colors)
    {
        ColorKeys = new ColorKey[colors.Length];
        AlphaKeys = new AlphaKey[colors.Length];
        for (var i = 0; i < colors.Length; i++)
        {
            var time = colors.Length > 1 ? i / (colors.Length - 1f) : 0;
            ColorKeys[i] = new ColorKey(colors[i], time);
            AlphaKeys[i] = new AlphaKey(colors[i].A, time);
        }
    }

    /// <summary>The colour at a place from 0 to 1.</summary>
    public Color Evaluate(float time)
    {
        time = Numbers.Clamp01(time);
        return ColorAt(time).WithAlpha(AlphaAt(time));
    }

    Color ColorAt(float time)
    {
        if (ColorKeys.Length == 0)
            return Color.White;
        var next = 0;
        while (next < ColorKeys.Length && ColorKeys[next].Time <= time)
            next++;
        if (next == 0 || next == ColorKeys.Length)
            return ColorKeys[Math.Max(0, next - 1)].Color;
        var (from, to) = (ColorKeys[next - 1], ColorKeys[next]);
        return Color.Lerp(from.Color, to.Color, (time - from.Time) / (to.Time - from.Time));
    }

    float AlphaAt(float time)
    {
        if (AlphaKeys.Length == 0)
            return 1;
        var next = 0;
        while (next < AlphaKeys.Length && AlphaKeys[next].Time <= time)
            next++;
        if (next == 0 || next == AlphaKeys.Length)
            return AlphaKeys[Math.Max(0, next - 1)].Alpha;
        var (from, to) = (AlphaKeys[next - 1], AlphaKeys[next]);
        return Numbers.Lerp(from.Alpha, to.Alpha, (time - from.Time) / (to.Time - from.Time));
    }
}
