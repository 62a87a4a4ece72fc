/*
 * Colours one cell of a turning spiral that fades out towards the rim of a disc. Shade gets a
 * radius and angle from Polar, builds a phase from time, seed and radius, and uses SpiralMask and
 * Level to turn it into a brightness per channel. The unshifted mask feeds the duty boost, so the
 * channels share one gain.
 */
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>A turning spiral on a disc, its channels a little out of step.</summary>
public sealed class HypnoSpiralProgram : PixelColorConfig
{
    public Vector2 centerUV = new(0.5f);
    public float aspect = 1;

    /// <summary>Has no effect: the spiral runs to its middle.</summary>
    public float innerHole;

    public float outerFeather = 0.08f;
    public float arms = 6, twist = 2.5f, bandWidth = 0.26f, soften = 0.06f;
    public float cyclesPerLoop = 1, radialScroll;
    public float phaseR, phaseG = 0.15f, phaseB = 0.3f, rgbIntensity = 1;
    public float minBright = 0.1f, maxBright = 1;

    protected override Vector3 Shade((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var (radius, angle) = Polar(cell, grid, centerUV, aspect);
        var disc = 1 - S01(1 - outerFeather, 1, radius);
        var phase = Frac(0.25f * H1(3.17f * seed) + Math.Max(speed, Tiny) * (cyclesPerLoop * t01)) + radius * radialScroll;
        var gain = disc * DutyBoost(SpiralMask(0), duty, 0.9f);
        // An intensity of 0 gives grey, and 1 the full split between channels.
        return gain * Vector3.Lerp(new Vector3(Level(0)), new Vector3(Level(phaseR), Level(phaseG), Level(phaseB)), Sat(rgbIntensity));

        // A whole number of arms drops out in Frac where the angle wraps; a fraction would leave a
        // seam there.
        float SpiralMask(float shift) =>
            BandMask(Frac(angle * arms + radius * twist + phase + shift) - 0.5f, Math.Max(bandWidth * 0.5f, Tiny), soften);

        float Level(float shift) => BrightRange(minBright, maxBright, SpiralMask(shift));
    }
}
