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
    SKPicture? empty;
    SKPicture? full;
    (Vector2 Size, int Parts) kept;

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
        if (kept != (size, Parts) || empty == null)
        {
            kept = (size, Parts);
            empty = Record(size, PaintEmpty);
            full = Record(size, PaintFull);
        }
        canvas.DrawPicture(empty);
        var end = EndOf(FillAmount, size);
        if (end <= 0)
            return;
        canvas.Save();
        canvas.Translate(size.Y * Metrics.Slant, 0);
        canvas.Skew(-Metrics.Slant, 0);
        canvas.ClipRect(new SKRect(-size.X, -size.Y, end, size.Y * 2), SKClipOperation.Intersect, true);
        canvas.Skew(Metrics.Slant, 0);
        canvas.Translate(-size.Y * Metrics.Slant, 0);
        canvas.DrawPicture(full);
        canvas.Restore();
        PaintTip(canvas, size, end);
    }

    /// <summary>Its looks have changed, not only the amount.</summary>
    protected void ChangeLook<T>(ref T field, T value)
    {
        Change(ref field, value);
        empty = null;
    }

    SKPicture Record(Vector2 size, Action<SKCanvas, Vector2> paint)
    {
        using var recorder = new SKPictureRecorder();
        paint(recorder.BeginRecording(new SKRect(-Reach, -Reach, size.X + Reach, size.Y + Reach)), size);
        return recorder.EndRecording();
    }
}
