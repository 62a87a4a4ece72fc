using Dova.Engine;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>Fills the screen with an evening road that runs into the distance, in the game's colours.</summary>
public sealed class EveningRoad : Graphic
{
    const float Horizon = 0.62f;
    const int Rays = 18;

    static readonly Tone Sky = Tone.Of(0x2A2F8F, 0xFF7FA8);
    static readonly Tone Road = Tone.Of(0x3B3F93, 0x10163F);

    protected override bool IsSelfContained => true;

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        var (width, height) = (size.X, size.Y);
        var line = height * Horizon;
        var middle = new Vector2(width / 2, line);
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, width, height));
        using (var sky = Brush.Box(new SKRect(0, 0, width, line + 2), 0, 0))
            canvas.Fill(sky, Sky);
        using (var sun = Circle(middle, height * 0.3f))
            canvas.Fill(sun, Tone.Of(0xFFE07A, 0xFF7A1A));
        canvas.Burst(middle, width * 0.75f, new Tone(Color.Rgb(0xFFE9A8).WithAlpha(0.32f), Color.White.WithAlpha(0)), Rays);
        PaintTowers(canvas, width, line, height * 0.2f, Color.Rgb(0x6A4FB0), seed: 3);
        PaintTowers(canvas, width, line, height * 0.12f, Color.Rgb(0x3A2F86), seed: 11);

        using (var ground = Brush.Box(new SKRect(0, line, width, height), 0, 0))
            canvas.Fill(ground, Tone.Of(0x2E2A78, 0x0E1538));
        PaintStrip(canvas, middle, height, -0.62f, 0.62f, Road);
        PaintStrip(canvas, middle, height, -0.66f, -0.62f, Tone.Of(0xFF7FA8, 0xFF3D81));
        PaintStrip(canvas, middle, height, 0.62f, 0.66f, Tone.Of(0xFF7FA8, 0xFF3D81));
        PaintDashes(canvas, middle, size);
        canvas.Restore();
    }

    /// <summary>From the vanishing point to a part of the lower edge; 0 is its middle, 1 the corner of a square screen.</summary>
    static void PaintStrip(SKCanvas canvas, Vector2 from, float bottom, float left, float right, Tone tone)
    {
        using var strip = Polygon(new(from.X, from.Y), new(from.X + right * bottom, bottom), new(from.X + left * bottom, bottom));
        canvas.Fill(strip, tone);
    }

    static void PaintDashes(SKCanvas canvas, Vector2 from, Vector2 size)
    {
        var depth = size.Y - from.Y;
        for (var near = 1f; near > 0.04f; near *= 0.62f)
            foreach (var side in (ReadOnlySpan<float>)[-0.2f, 0.2f])
            {
                var far = near * 0.8f;
                using var dash = Polygon(At(side - 0.012f, far), At(side + 0.012f, far), At(side + 0.012f, near), At(side - 0.012f, near));
                canvas.Fill(dash, Color.Rgb(0xFFF3C8).WithAlpha(0.9f));
            }

        SKPoint At(float aside, float part) => new(from.X + aside * size.Y * part, from.Y + depth * part);
    }

    static void PaintTowers(SKCanvas canvas, float width, float foot, float height, Color color, int seed)
    {
        var dice = new RandomSource(seed);
        for (var x = -20f; x < width;)
        {
            var breadth = dice.Range(0.5f, 1.1f) * height * 0.55f;
            // Lower towards the middle, where the sun sets.
            var rise = height * dice.Range(0.45f, 1) * (0.35f + 0.9f * Math.Abs(x + breadth / 2 - width / 2) / width * 2);
            using var tower = Brush.Box(SKRect.Create(x, foot - rise, breadth, rise + 2), 4, 0);
            canvas.Fill(tower, new Tone(color, Color.Lerp(color, Sky.Bottom, 0.35f)));
            x += breadth + dice.Range(-0.05f, 0.12f) * height;
        }
    }

    static SKPath Circle(Vector2 center, float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddCircle(center.X, center.Y, radius, SKPathDirection.Clockwise);
        return builder.Detach();
    }

    static SKPath Polygon(params ReadOnlySpan<SKPoint> corners)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(corners.ToArray(), true);
        return builder.Detach();
    }
}
