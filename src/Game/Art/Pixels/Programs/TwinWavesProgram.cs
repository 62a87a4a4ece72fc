/*
 * Colours one cell of two wavy lines mirrored about a vertical axis. Twins runs once per channel:
 * red at the present time, green and blue at delayed times and other spacings. Red also drives the
 * duty boost for the three channels.
 */
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>Two mirrored red lines that wave, with late ghosts: green outside, blue inside.</summary>
public sealed class TwinWavesProgram : PixelColorConfig
{
    public float separation = 0.35f, lineWidth = 0.12f, soften = 0.04f, centerBias;
    public float distort = 0.18f, freq = 1.6f, cyclesPerLoop = 1;
    public int direction = 1;
    public float gbSpread = 0.12f, gbBias, gGain = 0.7f, bGain = 0.5f, delayG = 0.1f, delayB = 0.2f;

    protected override Vector3 Shade((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var uv = CellUV(cell, grid);
        var rate = (direction < 0 ? -1 : 1) * Math.Max(speed, Tiny) * cyclesPerLoop;
        var red = Twins(t01, 0, 0);
        // Frac wraps a delayed time back into the loop: 0.05 less 0.1 becomes 0.95.
        var (green, blue) = (Twins(Frac(t01 - delayG), gbSpread, gbBias), Twins(Frac(t01 - delayB), -gbSpread, gbBias));
        return new Vector3(red, gGain * green, bGain * blue) * DutyBoost(red, duty, 0.9f);

        float Twins(float time, float spread, float bias)
        {
            // Before the wave, red lies 0.175 from the axis, green 0.295 and blue 0.055, so a
            // swing of 0.18 can carry blue across.
            var aside = 0.5f * separation + spread - distort * MathF.Sin((freq * uv.Y + rate * time) * MathF.Tau + 0.5f);
            var x = uv.X - (0.5f + centerBias + bias);
            return Math.Max(BandMask(x + aside, lineWidth * 0.5f, soften), BandMask(x - aside, lineWidth * 0.5f, soften));
        }
    }
}
