using Dova.Engine;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>
/// An image that is drawn twice, empty and full, and shows the full one up to its fill amount, cut along the slant. Both are kept,
/// because the amount changes all through a race.
/// </summary>
public abstract class FilledPicture : Image
{
    SKImage? empty;
    SKImage? full;
    (Vector2 Size, int Parts, float Scale) kept;

    protected FilledPicture() => Type = ImageType.Filled;

    protected sealed override bool IsPlain => false;

    /// <summary>Into how many parts it is divided.</summary>
    protected virtual int Parts => 1;

    protected abstract void PaintEmpty(SKCanvas canvas, Vector2 size);

    protected abstract void PaintFull(SKCanvas canvas, Vector2 size);

    /// <summary>Where the full picture ends, at the lower edge.</summary>
    protected abstract float EndOf(float amount, Vector2 size);

    /// <summary>Drawn where the full picture ends.</summary>
    protected virtual void PaintTip(SKCanvas canvas, Vector2 size, float end) { }

    protected sealed override bool ShowsFill(float before, float now)
    {
        var size = Rectangle.Size;
        return (int)EndOf(before, size) != (int)EndOf(now, size);
    }

    protected sealed override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        var now = (size, Parts, canvas.TotalMatrix.ScaleX);
        if (kept != now || empty == null)
        {
            Forget();
            kept = now;
            empty = Draw(size, PaintEmpty);
            full = Draw(size, PaintFull);
        }
        Show(canvas, empty);
        var end = EndOf(FillAmount, size);
        if (end <= 0)
            return;
        canvas.Save();
        canvas.Translate(size.Y * Metrics.Slant, 0);
        canvas.Skew(-Metrics.Slant, 0);
        canvas.ClipRect(new SKRect(-size.X, -size.Y, end, size.Y * 2), SKClipOperation.Intersect, true);
        canvas.Skew(Metrics.Slant, 0);
        canvas.Translate(-size.Y * Metrics.Slant, 0);
        Show(canvas, full!);
        canvas.Restore();
        PaintTip(canvas, size, end);
    }

    /// <summary>Pixels around its rectangle into which it reaches.</summary>
    int Border => (int)MathF.Ceiling(Reach * kept.Scale) + 1;

    /// <summary>Its looks have changed, not only the amount.</summary>
    protected void ChangeLook<T>(ref T field, T value)
    {
        Change(ref field, value);
        Forget();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Forget();
    }

    void Forget()
    {
        empty?.Dispose();
        full?.Dispose();
        (empty, full) = (null, null);
    }

    SKImage Draw(Vector2 size, Action<SKCanvas, Vector2> paint)
    {
        var (border, scale) = (Border, kept.Scale);
        using var surface = SKSurface.Create(new SKImageInfo((int)MathF.Ceiling(size.X * scale) + 2 * border,
            (int)MathF.Ceiling(size.Y * scale) + 2 * border, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Translate(border, border);
        surface.Canvas.Scale(scale);
        paint(surface.Canvas, size);
        return surface.Snapshot();
    }

    void Show(SKCanvas canvas, SKImage picture)
    {
        canvas.Save();
        canvas.Scale(1 / kept.Scale);
        canvas.DrawImage(picture, -Border, -Border, SKSamplingOptions.Default);
        canvas.Restore();
    }
}
