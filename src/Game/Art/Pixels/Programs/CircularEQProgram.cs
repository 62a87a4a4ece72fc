/*
 * Colours a ring of bars for one grid cell at a time. Shade turns the cell into a radius and an
 * angle in turns, then goes through the bands: AngularMask tells how far the cell lies in a band's
 * wedge, HeadRadiusAt where that band's head stands now, and EvalBand what colour belongs at that
 * distance from it. Bands merge by the larger value per channel, so their order does not matter.
 */
using Dova.Engine;
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>Bars around the middle whose red heads bounce, with green and blue tails outwards.</summary>
public sealed class CircularEQProgram : PixelColorConfig
{
    public int bands = 24;
    public float innerRadius = 0.12f, outerRadius = 0.48f, barAngularFill = 0.7f, barThickness = 0.06f, edgeSoften = 0.02f;
    public float cyclesPerLoop = 1.5f, bounceSharpness = 2, phaseJitter = 0.2f, amplitudeJitter = 0.15f;
    public float tailLengthG = 0.18f, tailLengthB = 0.32f, tailFalloff = 3, tailHeadBleed = 0.25f, tailGainG = 0.9f, tailGainB = 0.7f;
    public float angularPhase, bandSeed = 1;

    protected override Vector3 Shade((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var p = CellCentred(cell, grid);
        var radius = p.Length();
        var color = Vector3.Zero;
        // At the default radii the limit is 0.12 - 0.15 = -0.03, so this shortcut needs a smaller
        // radius above 0.15 to take effect.
        if (radius > 0 && radius < Math.Min(innerRadius, outerRadius) - 0.15f)
            return color;

        var angle = Frac(MathF.Atan2(p.Y, p.X) / MathF.Tau + 0.5f);
        for (var band = 0; band < Math.Max(1, bands); band++)
            if (AngularMask(angle, band) is > 0 and var mask)
                color = Vector3.Max(color, mask * EvalBand(radius - HeadRadiusAt(band, t01)));
        return color;
    }

    float AngularMask(float angle, int band)
    {
        var width = 1f / Math.Max(1, bands);
        var half = barAngularFill * (0.5f * width);
        // The cap keeps the ramp from starting below zero. With 24 bands half is 0.35 / 24 =
        // 0.0146, less than edgeSoften, so the ramp runs from 0 to 0.0292.
        var edge = Math.Min(half, edgeSoften);
        return 1 - S01(half - edge, half + edge, TurnDistance(angularPhase + angle, (band + 0.5f) * width));
    }

    float HeadRadiusAt(int band, float t01)
    {
        var phase = Frac(cyclesPerLoop * t01 + (H2(7.17f * band + 3.31f * bandSeed, 9.73f * bandSeed) - 0.5f) * phaseJitter * 2);
        // Phase 0 puts the head at the smaller radius and 0.5 at the larger; 0.25 gives 0.5
        // squared, a quarter of the way in.
        var bounce = Sat(MathF.Pow(Math.Abs(2 * phase - 1), bounceSharpness));
        var depth = (1 - H1(5.33f * band + 4.21f * bandSeed) * amplitudeJitter) * bounce;
        return Numbers.Lerp(Math.Max(innerRadius, outerRadius), Math.Min(innerRadius, outerRadius), depth);
    }

    Vector3 EvalBand(float beyondHead)
    {
        var head = EdgeBand(beyondHead, Math.Max(barThickness * 0.5f, Tiny), edgeSoften);
        return new Vector3(head, tailGainG * Tail(tailLengthG), tailGainB * Tail(tailLengthB));

        // At one tail length past the head the glow is down to exp(-3), about 0.05.
        float Tail(float length) =>
            Math.Max(length <= 0 || beyondHead <= 0 ? 0 : MathF.Exp(-beyondHead / Math.Max(length, Tiny) * tailFalloff), head * tailHeadBleed);
    }
}
