using Dova.Engine;

namespace Dova.Animation.PixelAnimationTool;

/// <summary>A looping picture for a square grid of lamps. A sample depends on nothing but the settings and its arguments.</summary>
public abstract class PixelAnimConfig : Asset
{
    public string displayName = "";
    public int bakeGrid = 32;
    public int bakeFrames = 64;
    public int pxPerCell = 1;
    public bool lockGridInBaker = true;
    public bool lockFramesInBaker = true;
    public float previewFpsHint = 12;
    public bool exposeSpeed;
    public bool exposeDuty;

    /// <summary>The brightness of a cell, 0 to 1. Row 0 is the lowest; t01 is the place in the loop.</summary>
    public abstract float Sample((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed);

    public virtual void SampleRGB((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed,
        out float r, out float g, out float b) => r = g = b = Sample(cell, grid, t01, speed, duty, seed);
}

/// <summary>A program that draws its three channels apart. It is as bright as the brightest.</summary>
public abstract class PixelColorConfig : PixelAnimConfig
{
    public override float Sample((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        SampleRGB(cell, grid, t01, speed, duty, seed, out var r, out var g, out var b);
        return Math.Max(r, Math.Max(g, b));
    }

    public override void SampleRGB((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed,
        out float r, out float g, out float b)
    {
        var color = Vector3.Clamp(Shade(cell, grid, t01, speed, duty, seed), Vector3.Zero, Vector3.One);
        (r, g, b) = (color.X, color.Y, color.Z);
    }

    /// <summary>Red, green and blue, which may go beyond 0 to 1.</summary>
    protected abstract Vector3 Shade((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed);
}
