/*
 * Draws faint upward arrows at the spacing of the road's kerbs, clipped to the element, then lays
 * over them a gradient that is dark at both sides and clear in the middle.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.TrophyRoad;

/// <summary>The ground left and right of a piece of the road: wide arrows that point up it, and darken towards the sides.</summary>
public sealed class RoadVerge : Graphic
{
    const float Period = RoadStretch.Period, Slope = 0.3f;

    protected override bool LooksLike(Graphic other) => other is RoadVerge;

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        var (middle, drop) = (size.X / 2, size.X / 2 * Slope);
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, size.X, size.Y));
        using var arrow = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(14) };
        (arrow.Style, arrow.StrokeWidth) = (SKPaintStyle.Stroke, Period * 0.45f);
        // An arm has sunk by drop when it meets a side, so the first arrow must start at least
        // that far above the top: at width 400 drop is 60 and y starts at -160. Whole periods keep
        // one piece's arrows in line with the next.
        for (var y = -Period * MathF.Ceiling(drop / Period + 1); y <= size.Y + Period; y += Period)
        {
            using var shape = SKPath.ParseSvgPathData(FormattableString.Invariant($"M{-middle} {y + drop * 2}L{middle} {y}L{middle * 3} {y + drop * 2}"));
            canvas.DrawPath(shape, arrow);
        }
        var dark = new SKColor(8, 13, 40, 190);
        using var sides = SKShader.CreateLinearGradient(default, new SKPoint(size.X, 0), [dark, dark.WithAlpha(0), dark], SKShaderTileMode.Clamp);
        using var shade = new SKPaint { Shader = sides };
        canvas.DrawPaint(shade);
        canvas.Restore();
    }
}
