using Dova.Engine;
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>A shape that travels in red, then in green, then in blue, each setting out before the last has arrived.</summary>
public abstract class StaggeredProgram : PixelColorConfig
{
    const float Journey = 1f / 3;

    public float cyclesPerLoop = 1, overlap = 0.35f;

    protected override Vector3 Shade((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var step = (1 - overlap) * Journey;
        var cycle = 2 * step + Journey;
        var now = cycle * LoopPhase(cyclesPerLoop, t01);
        return new Vector3(SampleChannel(0), SampleChannel(step), SampleChannel(2 * step));

        float SampleChannel(float start)
        {
            var age = now < start ? now - start + cycle : now - start;
            return age is < 0 or >= Journey ? 0 : Shape(cell, grid, age / Journey);
        }
    }

    /// <summary>How much of the cell the shape covers when it has come this share of its way.</summary>
    protected abstract float Shape((int X, int Y) cell, int grid, float progress);
}

/// <summary>Rings that grow from the middle.</summary>
public sealed class RGBCirclesProgram : StaggeredProgram
{
    public float ringWidth = 0.08f, soften = 0.02f;
    public float radiusStart, radiusEnd = 0.70710677f;
    public bool easeInOut = true;

    protected override float Shape((int X, int Y) cell, int grid, float progress)
    {
        var radius = Numbers.Lerp(radiusStart, radiusEnd, easeInOut ? S01(progress) : progress);
        return EdgeBand(SdCircle(CellCentred(cell, grid), radius), Math.Max(ringWidth * 0.5f, Tiny), soften);
    }
}

/// <summary>Stripes that rise from below the grid to above it.</summary>
public sealed class RGBStripesProgram : StaggeredProgram
{
    public float stripeHeight = 0.25f, soften = 0.03f;

    protected override float Shape((int X, int Y) cell, int grid, float progress)
    {
        var height = Sat(stripeHeight);
        return EdgeBand(CellUV(cell, grid).Y - (progress * (height + 1) - 0.5f * height), Math.Max(height * 0.5f, Tiny), soften);
    }
}
