/*
 * Colours one cell of concentric rings that a turning arc lights up. Shade gets a radius and angle
 * from Polar, RingsSum gives the rings' strength there, and Channel lights them with the arc moved
 * on by that channel's phase. Sparkle comes on top, equally in all channels, so it also shows
 * between the rings.
 */
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>Rings that a turning arc lights up, its channels a little apart, and sparkles.</summary>
public sealed class RadarSweepProgram : PixelColorConfig
{
    const int MostRings = 8;

    public Vector2 centerUV = new(0.5f);
    public float aspect = 1;
    public int ringCount = 5;
    public float ringThickness = 0.1f, ringSoften = 0.06f, ringFalloff = 0.25f;
    public float arcWidth = 0.2f, arcSoften = 0.06f, cyclesPerLoop = 1.5f, trailBoost = 0.35f;
    public float phaseR, phaseG = 0.08f, phaseB = 0.16f;
    public bool sparkles = true;
    public float sparkleChance = 0.06f, sparkleSharp = 2;
    public float minBright = 0.1f, maxBright = 1;

    protected override Vector3 Shade((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var (radius, angle) = Polar(cell, grid, centerUV, aspect);
        var time = Math.Max(speed, Tiny) * t01;
        var sweep = Frac(cyclesPerLoop * time + 0.3f * H1(1.37f * seed));
        var rings = RingsSum(Math.Min(radius, 1));
        // A weaker arc of 0.6 times the width stays at the unshifted sweep, so it lights the
        // channels there even when their own arcs have moved on.
        var trail = ArcMask(sweep, 0.6f) * trailBoost;
        var spark = sparkles ? 0.5f * Sparkle(cell, time, seed) : 0;
        var boost = DutyBoost(rings * Sat(ArcMask(sweep, 1) + trail), duty, 0.85f);
        return new Vector3(Channel(phaseR), Channel(phaseG), Channel(phaseB));

        float ArcMask(float middle, float scale) =>
            BandMask(TurnDistance(angle, middle), Math.Max(scale * arcWidth, Tiny) * 0.5f, scale * arcSoften);

        float Channel(float phase) => spark + boost * BrightRange(minBright, maxBright, rings * Math.Max(ArcMask(sweep + phase, 1), trail));
    }

    float RingsSum(float radius)
    {
        var count = Math.Clamp(ringCount, 1, MostRings);
        // One spare step keeps the rings off both centre and rim: five rings stand at 1/6 to 5/6.
        var spacing = 1f / (count + 1);
        var half = Math.Max(spacing * ringThickness, Tiny) * 0.5f;
        var sum = 0f;
        // By default the strength falls evenly from 1 on the first ring to 0.75 on the last; the
        // inner Max prevents a division by zero for a single ring.
        for (var i = 0; i < count; i++)
            sum += (1 - i * ringFalloff / Math.Max(1, count - 1)) * BandMask(radius - spacing * (i + 1), half, spacing * ringSoften);
        return Sat(sum);
    }

    float Sparkle((int X, int Y) cell, float time, float seed)
    {
        // Time is left out, so the same cells sparkle throughout.
        var draw = H2(3.17f * cell.X + 7.31f * seed, 5.11f * cell.Y + 9.19f * seed);
        if (draw > sparkleChance)
            return 0;
        var rate = 0.8f + 0.4f * H1(2.7f * seed + 13.1f * draw);
        // A triangle wave, 0 at the ends of a cycle and 1 halfway, is sharpened by the power: a
        // quarter in, 0.5 becomes 0.25.
        return MathF.Pow(1 - Math.Abs(2 * Frac(time * rate) - 1), sparkleSharp);
    }
}
