/*
 * Colours one cell of a field of moving trails, one per column. Shade finds the row of the
 * column's head, counts the wrapped rows between it and the cell, and fades the light over that
 * distance. Passes sets the head's trips per loop, Stretch the trail's length and PureHue the
 * colour.
 */
using Dova.Engine;
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>In each column a head passes a whole number of times a loop, with a fading trail in a hue of its own.</summary>
public sealed class MatrixRainProgram : PixelColorConfig
{
    public float falloff = 0.6f, headBoost = 0.35f, gapChance = 0.08f;
    public float sparkleChance = 0.06f;
    public int sparkleCycles = 8, tailPulseCycles = 3;
    public float tailStretchMin = 1, tailStretchMax = 2;
    public float saturation = 1, hueTrailShift = 0.25f, hueTimeShift = 0.15f, headWhite = 0.35f;
    public int speedCyclesMin = 2, speedCyclesMax = 6, direction = 1;

    protected override Vector3 Shade((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var (x, y) = cell;
        var head = WholePart(grid * Frac(H2(x + 29.7f, 1.19f * seed) + Passes(x, speed, seed) * t01));
        // A negative distance wraps round the grid: with 16 rows, head 2 and row 1 give -1, then
        // 15.
        var rows = direction < 1 ? head - y : y - head;
        if (rows < 0)
            rows += grid;

        var value = MathF.Exp(-rows * falloff / Math.Max(Stretch(x, t01, seed), 0.001f));
        if (rows == 0)
            value = Math.Min(value + headBoost, 1);
        // Time plays no part in this draw, so a gap stays in its cell through the loop, though a
        // sparkle may still light it.
        if (H2(2.31f * x + 5.1f * seed, 3.17f * y + 7.9f * seed) < gapChance)
            value = 0;
        // Time is cut into 256 steps per sparkle cycle, and each step makes a new draw.
        var step = MathF.Floor(256 * Frac(H1(9.3f * seed) + sparkleCycles * t01));
        var sparkle = H2(5.7f * x + step, 4.9f * y + 2.2f * seed);
        // The draw is under 0.06 here by default, so a sparkle adds 0.25 to 0.28.
        if (sparkle < sparkleChance)
            value += 0.25f + 0.5f * sparkle;

        var hue = H2(1.91f * x + 9.7f * seed, 0.53f) + hueTrailShift * (1 - MathF.Exp(-0.25f * rows)) + hueTimeShift * t01;
        var color = Vector3.Lerp(Vector3.One, PureHue(hue), saturation);
        return Sat(value) * (rows == 0 ? Vector3.Lerp(color, Vector3.One, Sat(headWhite)) : color);
    }

    static Vector3 PureHue(float hue)
    {
        // Sectors 0, 2 and 4 are pure red, green and blue.
        var sector = Frac(hue) * 6;
        return new Vector3(Sat(Math.Abs(sector - 3) - 1), Sat(2 - Math.Abs(sector - 2)), Sat(2 - Math.Abs(sector - 4)));
    }

    float Passes(int x, float speed, float seed)
    {
        var fewest = Math.Max(1, speedCyclesMin);
        var most = Math.Max(fewest, speedCyclesMax);
        // Rounding to a whole number puts the head on the same row at both ends of the loop. The
        // clamp holds whatever the speed.
        return Math.Clamp(MathF.Round(Math.Max(speed, Tiny) * (fewest + H2(x + 13.1f, 3.77f * seed) * (most - fewest))), fewest, most);
    }

    float Stretch(int x, float t01, float seed)
    {
        var wave = MathF.Sin(0.17f * x + tailPulseCycles * t01 * MathF.Tau + 1.1f * seed);
        // Half of the blend is fixed per column and half follows the wave.
        return Numbers.Lerp(tailStretchMin, tailStretchMax, 0.5f * H2(5.17f * x + 2.31f * seed, 0.37f) + 0.5f * (0.5f * wave + 0.5f));
    }
}
