using Dova.Engine.Audio.Synthesis;

namespace Dova.Testing;

/// <summary>What frequencies a recording is made of.</summary>
static class Spectrum
{
    public const int Bands = 30;
    const int Size = 8192;

    /// <summary>Of the rows of <see cref="Thirds"/>.</summary>
    public const float RowsASecond = 2f * Units.Rate / Size;

    /// <summary>The middle of a band in hertz.</summary>
    public static float Hertz(int band) => 25 * MathF.Pow(2, band / 3f);

    /// <summary>Strength of every frequency from 0 to half the rate; a full-scale sine reads 1.</summary>
    public static float[] Of(float[] samples, int start, int size)
    {
        var values = new Complex[size];
        var shift = 32 - BitOperations.Log2((uint)size);
        for (var i = 0; i < size; i++)
            if (start + i >= 0 && start + i < samples.Length)
                values[Reverse((uint)i) >> shift] = samples[start + i] * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / size));

        for (var half = 1; half < size; half *= 2)
        {
            var turn = Complex.FromPolarCoordinates(1, -Math.PI / half);
            for (var group = 0; group < size; group += 2 * half)
            {
                var angle = Complex.One;
                for (var i = group; i < group + half; i++, angle *= turn)
                    (values[i], values[i + half]) = (values[i] + angle * values[i + half], values[i] - angle * values[i + half]);
            }
        }
        return [.. values.Take(size / 2).Select(value => (float)(value.Magnitude * 4 / size))];
    }

    /// <summary>Power in bands a third of an octave wide, one row for every moment.</summary>
    public static float[][] Thirds(Wave wave) => [.. Enumerable.Range(0, 2 * wave.Length / Size + 1).AsParallel().AsOrdered().Select(row =>
    {
        var power = new float[Bands];
        foreach (var side in new[] { wave.Left, wave.Right })
        {
            var spectrum = Of(side, (row - 1) * Size / 2, Size);
            for (var i = 1; i < spectrum.Length; i++)
                if ((int)MathF.Round(3 * MathF.Log2((float)i * Units.Rate / Size / 25)) is >= 0 and < Bands and var band)
                    power[band] += spectrum[i] * spectrum[i] / 2;
        }
        return power;
    })];

    static uint Reverse(uint value)
    {
        var result = 0u;
        for (var bit = 0; bit < 32; bit++, value >>= 1)
            result = result << 1 | value & 1;
        return result;
    }
}
