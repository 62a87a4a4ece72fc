/*
 * Decides whether a cell holds a star and how bright it is now. Sample bends the star chance with
 * ValueNoise to form clusters, returns 0 for cells that lose a draw, and otherwise multiplies a
 * fixed lamp strength by a twinkle. Time enters just in the twinkle, so the stars keep their
 * places.
 */
using Dova.Engine;
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>Clusters of stars, one to a cell, each twinkling at its own rate.</summary>
public sealed class TwinkleStarsProgram : PixelAnimConfig
{
    public float starChance = 0.12f, clusterStrength = 0.6f, clusterScale = 6;
    public float starSize = 0.22f, soften = 0.04f, jitter = 0.2f;
    public float minBright = 0.15f, maxBright = 1, sharpness = 2.5f, offChance = 0.05f;

    public override float Sample((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var (x, y) = cell;
        var noise = ValueNoise(CellUV(cell, grid) * Math.Max(clusterScale, 1) + new Vector2(0.137f, 0.219f) * seed);
        // Squaring the noise thins out the weak areas: 0.5 gives 0.3125 and a chance of 0.12 *
        // 0.5875, about 0.07.
        var chance = Sat(starChance * Numbers.Lerp(1, Math.Min(1.25f * noise * noise, 1), clusterStrength));
        var draw = H2(x + 5.17f * seed, y + 9.31f * seed);
        // The hash is exactly 0 in some cells, which would keep their stars at a chance of none.
        if (chance <= 0 || draw > chance || H2(5.7f * x + 6.6f * seed, 4.9f * y + 8.8f * seed) < offChance)
            return 0;

        var offset = new Vector2(H2(x + 11.1f + 1.7f * seed, y + 3.3f) - 0.5f, H2(x + 7.7f, y + 19.9f + 2.9f * seed) - 0.5f) * jitter;
        // The offset does not move the star; it can only dim it, once it exceeds starSize.
        var lamp = BandMask(Math.Max(Math.Abs(offset.X), Math.Abs(offset.Y)), Math.Max(starSize, 0), Math.Max(soften, 0));
        var rate = Math.Max(speed, Tiny) * (0.7f + 1.0999999f * H2(2.3f * x + 1.2f, 1.7f * y + 4.5f));
        var twinkle = 1 - Math.Abs(2 * Frac(rate * t01 + H1(7.1f * draw + 3.9f * seed)) - 1);
        return Sat(lamp * DutyBoost(twinkle, duty, 0.8f) * BrightRange(minBright, maxBright, MathF.Pow(twinkle, sharpness)));
    }

    /// <summary>
    /// Blends the values at the four corners of a unit square. Neighbouring squares share corners,
    /// so no edge shows between them.
    /// </summary>
    static float ValueNoise(Vector2 p)
    {
        var (i, j) = (MathF.Floor(p.X), MathF.Floor(p.Y));
        return Numbers.Lerp(Row(j), Row(j + 1), S01(p.Y - j));

        float Row(float row) => Numbers.Lerp(H2(i, row), H2(i + 1, row), S01(p.X - i));
    }
}
