/*
 * Draws the shapes, strokes and words of the signs on one Skia canvas. It keeps no position of its
 * own: coordinates go through the transform and clip that SignAtlas.Make has set for the sign.
 * Each call paints over what is there, so a sign is drawn from back to front.
 */
using Dova.Engine;
using SkiaSharp;

namespace Dova.World;

/// <summary>Short words for the few things the signs draw.</summary>
public sealed class SignBrush(SKCanvas canvas, SKTypeface typeface)
{
    public static readonly SKColor Yellow = ToSkia(WorldColors.Yellow), Orange = ToSkia(WorldColors.Orange), Cyan = ToSkia(WorldColors.Cyan);
    public static readonly SKColor Magenta = ToSkia(WorldColors.Magenta), Navy = ToSkia(WorldColors.Navy), White = ToSkia(WorldColors.OffWhite);

    /// <summary>
    /// The gradient runs from the top edge to the bottom, so two equal colours give a flat fill.
    /// </summary>
    public void Fill(SKRect area, SKColor top, SKColor bottom, float radius = 0)
    {
        using var shader = SKShader.CreateLinearGradient(new(area.Left, area.Top), new(area.Left, area.Bottom), [top, bottom],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(area, radius, radius, paint);
    }

    public void Circle(float x, float y, float radius, SKColor color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawCircle(x, y, radius, paint);
    }

    public void Shape(SKColor color, params (float X, float Y)[] points)
    {
        using var path = new SKPathBuilder();
        path.AddPoly([.. points.Select(p => new SKPoint(p.X, p.Y))], close: true);
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        using var outline = path.Detach();
        canvas.DrawPath(outline, paint);
    }

    public void Stroke(SKColor color, float width, string svgPath)
    {
        using var path = SKPath.ParseSvgPathData(svgPath);
        using var paint = new SKPaint { IsAntialias = true, Color = color, Style = SKPaintStyle.Stroke, StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// Each ray is a triangle over half a step, and the other half stays open: 16 rays give steps
    /// of 22.5 degrees and rays of 11.25.
    /// </summary>
    public void Rays(float x, float y, float radius, int count, SKColor color)
    {
        for (var i = 0; i < count; i++)
        {
            var (a, b) = (MathF.Tau * i / count, MathF.Tau * (i + 0.5f) / count);
            Shape(color, (x, y), (x + MathF.Cos(a) * radius, y + MathF.Sin(a) * radius),
                (x + MathF.Cos(b) * radius, y + MathF.Sin(b) * radius));
        }
    }

    /// <summary>Text centred on a point, with a solid drop shape behind it.</summary>
    public void Text(string text, float x, float y, float size, SKColor color, SKColor? shadow = null, float depth = 0.07f)
    {
        using var font = new SKFont(typeface, size) { Edging = SKFontEdging.Antialias, Subpixel = true };
        using var paint = new SKPaint { IsAntialias = true };
        // DrawText takes the baseline, and Skia's ascent is negative. With size 100, ascent -90
        // and descent 20 the baseline goes 35 below y, less 6 for the lift, so 29.
        var middle = y - (font.Metrics.Ascent + font.Metrics.Descent) / 2f - size * 0.06f;
        if (shadow is { } dark)
        {
            paint.Color = dark;
            // Eight copies run from the far end of the shadow to the near one: size 200 at depth
            // 0.07 reaches 14 right and down, in steps of 1.75.
            for (var step = 8; step > 0; step--)
                canvas.DrawText(text, x + size * depth * step / 8f, middle + size * depth * step / 8f, SKTextAlign.Center, font, paint);
        }
        paint.Color = color;
        canvas.DrawText(text, x, middle, SKTextAlign.Center, font, paint);
    }

    /// <summary>An opaque colour from 0xRRGGBB.</summary>
    public static SKColor Ink(uint hex) => new(0xFF000000 | hex);

    /// <summary>
    /// Expects parts from 0 to 1 and cuts off the fraction, so 0.5 becomes 127. The result is
    /// opaque.
    /// </summary>
    static SKColor ToSkia(Color color) => new((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255));
}
