using Dova.Engine;
using Dova.Engine.Canvas2D;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>The strokes from which plates, buttons and bars are painted.</summary>
static class Brush
{
    /// <summary>A box whose sides lean forward.</summary>
    public static SKPath Box(SKRect area, float radius, float slant = Metrics.Slant)
    {
        var shift = area.Height * slant;
        return Rounded(radius, new(area.Left + shift, area.Top), new(area.Right, area.Top), new(area.Right - shift, area.Bottom),
            new(area.Left, area.Bottom));
    }

    /// <summary>A band across an area; left and width are measured at the bottom.</summary>
    public static SKPath Stripe(float left, float width, float top, float bottom, float slant = Metrics.Slant)
    {
        var shift = (bottom - top) * slant;
        return Rounded(0, new(left + shift, top), new(left + shift + width, top), new(left + width, bottom), new(left, bottom));
    }

    public static void Fill(this SKCanvas canvas, SKPath shape, Tone tone)
    {
        using var paint = Paint(shape.Bounds, tone);
        canvas.DrawPath(shape, paint);
    }

    public static void Stroke(this SKCanvas canvas, SKPath shape, Tone tone, float width)
    {
        using var paint = Paint(shape.Bounds, tone);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.StrokeCap = SKStrokeCap.Round;
        canvas.DrawPath(shape, paint);
    }

    /// <summary>The light that the upper edge catches.</summary>
    public static void InnerEdge(this SKCanvas canvas, SKPath shape, float light, float width = 3)
    {
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        canvas.Stroke(shape, new Tone(Color.White.WithAlpha(light), Color.White.WithAlpha(light * 0.06f)), width * 2);
        canvas.Restore();
    }

    public static void Cast(this SKCanvas canvas, SKPath shape, Depth depth)
    {
        if (depth.Opacity <= 0)
            return;
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, depth.Blur / 2);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = blur, ColorF = Palette.Well.WithAlpha(depth.Opacity).ToSkia() };
        canvas.Save();
        canvas.Translate(0, depth.Drop);
        canvas.DrawPath(shape, paint);
        canvas.Restore();
    }

    /// <summary>Rays around a point, fading outwards.</summary>
    public static void Burst(this SKCanvas canvas, Vector2 center, float radius, Tone tone, int rays = 12)
    {
        using var builder = new SKPathBuilder();
        for (var i = 0; i < rays; i++)
        {
            // No edge lies level, where it would pass for a horizon.
            var angle = (i - 0.25f) * MathF.Tau / rays;
            builder.AddPoly([new(center.X, center.Y), Around(angle), Around(angle + MathF.PI / rays)], true);
        }
        using var shape = builder.Detach();
        using var shade = SKShader.CreateRadialGradient(new(center.X, center.Y), radius,
            [tone.Top.ToSkiaBytes(), tone.Bottom.ToSkiaBytes()],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shade };
        canvas.DrawPath(shape, paint);

        SKPoint Around(float angle) => new(center.X + MathF.Cos(angle) * radius, center.Y + MathF.Sin(angle) * radius);
    }

    static SKPath Rounded(float radius, params ReadOnlySpan<SKPoint> corners)
    {
        using var path = new SKPathBuilder();
        var start = corners[^1];
        path.MoveTo((start.X + corners[0].X) / 2, (start.Y + corners[0].Y) / 2);
        for (var i = 0; i < corners.Length; i++)
            path.ArcTo(corners[i], corners[(i + 1) % corners.Length], radius);
        path.Close();
        return path.Detach();
    }

    static SKPaint Paint(SKRect area, Tone tone)
    {
        var paint = new SKPaint { IsAntialias = true, ColorF = tone.Top.ToSkia() };
        if (tone.Top == tone.Bottom)
            return paint;
        paint.ColorF = SKColors.White;
        paint.Shader = SKShader.CreateLinearGradient(new(0, area.Top), new(0, area.Bottom),
            [tone.Top.ToSkiaBytes(), tone.Bottom.ToSkiaBytes()],
            SKShaderTileMode.Clamp);
        return paint;
    }

    /// <summary>
    /// Marks the control that keys and gamepad act on, with a dark edge that stands out from a light sky. Its body is drawn afterwards and
    /// covers the inner half.
    /// </summary>
    /// <param name="gap">A dark one, for a body that is as white as the mark.</param>
    public static void Focus(this SKCanvas canvas, SKPath shape, float gap = 0)
    {
        canvas.Stroke(shape, Palette.Well, (gap + Metrics.FocusWidth + Metrics.FocusEdge) * 2);
        canvas.Stroke(shape, Color.White, (gap + Metrics.FocusWidth) * 2);
        if (gap > 0)
            canvas.Stroke(shape, Palette.Well, gap * 2);
    }
}
