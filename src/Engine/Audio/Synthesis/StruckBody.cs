using static System.MathF;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>Something that rings when it is struck or scratched: plates, rails, bells.</summary>
public sealed class StruckBody
{
    /// <summary>The tones of a sheet of metal, as multiples of its lowest.</summary>
    public static readonly float[] Plate = [1, 1.52f, 2.31f, 2.94f, 4.17f, 5.43f, 6.89f, 8.21f, 10.6f, 13.1f];

    /// <summary>The tones of a tube or bar, as multiples of its lowest.</summary>
    public static readonly float[] Pipe = [1, 2.76f, 5.4f, 8.93f, 13.34f];

    /// <summary>The tones of a stretched skin, as multiples of its lowest.</summary>
    public static readonly float[] Drum = [1, 1.59f, 2.14f, 2.3f, 2.65f, 2.92f];

    readonly Filter[] modes;
    readonly float[] levels;

    /// <param name="hertz">The lowest mode.</param>
    /// <param name="ring">Seconds until the lowest mode has fallen by 60 dB; higher ones fall faster.</param>
    /// <param name="tilt">How much weaker higher modes are: 0 is shrill, 1 is dull.</param>
    /// <param name="ratios">The modes as multiples of the lowest.</param>
    public StruckBody(float hertz, float ring, float tilt, params float[] ratios)
    {
        modes = [.. ratios.Select(ratio => new Filter().Tune(hertz * ratio, Max(1, PI * hertz * ratio * ring / Sqrt(ratio) / 6.9f)))];
        levels = [.. ratios.Select(ratio => Pow(ratio, -tilt))];
    }

    /// <summary>Its next frame, with what strikes it now.</summary>
    public float Ring(float strike)
    {
        var sum = 0f;
        for (var i = 0; i < modes.Length; i++)
            sum += levels[i] * modes[i].Band(strike);
        return sum;
    }
}
