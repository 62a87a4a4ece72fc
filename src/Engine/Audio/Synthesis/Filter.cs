using System.Runtime.CompilerServices;
using static System.MathF;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>State-variable filter that stays stable while its frequency moves.</summary>
public sealed class Filter
{
    float hertz, sharpness, damping, a, b, c, first, second;

    /// <summary>Sets where it cuts and how much it rings there.</summary>
    public Filter Tune(float hertz, float sharpness = 0.707f)
    {
        if (hertz == this.hertz && sharpness == this.sharpness)
            return this;
        (this.hertz, this.sharpness) = (hertz, sharpness);
        var angle = PI * Math.Clamp(hertz, 5, Units.Rate * 0.45f) / Units.Rate;
        var slope = angle * (15 - angle * angle) / (15 - 6 * angle * angle);
        damping = 1 / sharpness;
        a = 1 / (1 + slope * (slope + damping));
        b = slope * a;
        c = slope * b;
        return this;
    }

    /// <summary>Tunes it and passes what lies below.</summary>
    public float Low(float input, float hertz, float sharpness = 0.707f) => Tune(hertz, sharpness).Low(input);

    /// <summary>Tunes it and passes what lies above.</summary>
    public float High(float input, float hertz, float sharpness = 0.707f) => Tune(hertz, sharpness).High(input);

    /// <summary>Tunes it and passes what lies around.</summary>
    public float Band(float input, float hertz, float sharpness = 1) => Tune(hertz, sharpness).Band(input);

    /// <summary>Raises or lowers the surroundings of one frequency.</summary>
    public float Bell(float input, float hertz, float sharpness, float decibels) =>
        input + (Units.Gain(decibels) - 1) * Band(input, hertz, sharpness);

    /// <summary>Passes what lies below its tuning.</summary>
    public float Low(float input)
    {
        Advance(input, out _, out var low);
        return low;
    }

    /// <summary>Passes what lies above its tuning.</summary>
    public float High(float input)
    {
        Advance(input, out var band, out var low);
        return input - damping * band - low;
    }

    /// <summary>Passes its centre at full level.</summary>
    public float Band(float input)
    {
        Advance(input, out var band, out _);
        return band * damping;
    }

    /// <summary>Forgets what it has heard.</summary>
    public void Clear() => first = second = 0;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void Advance(float input, out float band, out float low)
    {
        var rest = input - second;
        band = a * first + b * rest;
        low = second + b * first + c * rest;
        first = 2 * band - first;
        second = 2 * low - second;
    }
}
