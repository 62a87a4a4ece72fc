using Dova.Engine;

namespace Dova.Animation.PixelAnimationTool;

/// <summary>What pixel programs draw with. Lengths are shares of the grid's side; a softness of 0 makes most masks cover all.</summary>
public static class PixelMaths
{
    /// <summary>The least that a rate or a divisor counts as.</summary>
    public const float Tiny = 0.0001f;

    public static float Sat(float x) => Numbers.Clamp01(x);

    public static float Frac(float x) => x - MathF.Floor(x);

    public static int WholePart(float x) => (int)MathF.Floor(x);

    public static float S01(float x)
    {
        var t = Sat(x);
        return t * t * (3 - 2 * t);
    }

    public static float S01(float a, float b, float x) => S01(Numbers.InverseLerp(a, b, x));

    public static float H1(float n) => Frac(MathF.Sin(12.9898f * n) * 43758.5453f);

    public static float H2(float x, float y) => Frac(MathF.Sin(12.9898f * x + 78.233f * y) * 43758.5453f);

    public static float Mask(float d, float soft) => 1 - S01(0, soft, d);

    public static float BandMask(float d, float half, float soft) => 1 - S01(half, half + soft, Math.Abs(d));

    /// <summary>A band that fades to both sides of its edge, and is hard without softness.</summary>
    public static float EdgeBand(float d, float half, float soft) =>
        soft <= 0 ? (Math.Abs(d) <= half ? 1 : 0) : S01(half + soft, half - soft, Math.Abs(d));

    public static float SdCircle(Vector2 p, float r) => p.Length() - r;

    public static float SdSegment(Vector2 p, Vector2 a, Vector2 b)
    {
        var ab = b - a;
        return (p - a - ab * Sat(Vector2.Dot(p - a, ab) / Math.Max(ab.LengthSquared(), 0.00001f))).Length();
    }

    public static Vector2 CellUV((int X, int Y) cell, int grid) => new((cell.X + 0.5f) / grid, (cell.Y + 0.5f) / grid);

    public static Vector2 CellCentred((int X, int Y) cell, int grid) => CellUV(cell, grid) - new Vector2(0.5f);

    public static float LoopPhase(float cycles, float t01) => Frac(Math.Max(cycles, Tiny) * t01);

    /// <summary>The shorter way between two angles; all in turns.</summary>
    public static float TurnDistance(float a, float b) => Math.Abs(Angles.Delta(0, (b - a) * 360)) / 360;

    public static float DutyBoost(float v, float duty, float low) => v > 1 - Sat(duty) ? 1 : low;

    public static float BrightRange(float lo, float hi, float m) => Numbers.Lerp(Math.Min(lo, hi), Math.Max(lo, hi), m);

    /// <summary>The radius is 1 at half the grid's side; the angle is in turns, anticlockwise from the right.</summary>
    public static (float Radius, float Angle) Polar((int X, int Y) cell, int grid, Vector2 centre, float aspect)
    {
        var d = (CellUV(cell, grid) - centre) * new Vector2(aspect, 1);
        return (2 * d.Length(), Frac(MathF.Atan2(d.Y, d.X) / MathF.Tau));
    }

    public static float Stroke(Vector2 p, Vector2 from, Vector2 to, float halfWidth, float soft) =>
        Mask(SdSegment(p, from, to) - halfWidth, soft);

    public static float Bar(Vector2 p, float length, float halfWidth, float soft) =>
        Stroke(p, new(-length / 2, 0), new(length / 2, 0), halfWidth, soft);

    public static float Ring(Vector2 p, float radius, float halfWidth, float soft) => Mask(Math.Abs(SdCircle(p, radius)) - halfWidth, soft);

    /// <summary>Points up; with a negative size, down.</summary>
    public static float Caret(Vector2 p, float size, float halfWidth, float soft) =>
        Math.Max(Stroke(p, new(-size, -size), default, halfWidth, soft), Stroke(p, default, new(size, -size), halfWidth, soft));
}
