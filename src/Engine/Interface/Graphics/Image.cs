using Dova.Engine.Canvas2D;
using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>How a sprite covers its rectangle.</summary>
public enum ImageType
{
    /// <summary>Stretched over the rectangle.</summary>
    Simple,

    /// <summary>Corners keep their size, sides and middle are stretched between them.</summary>
    Sliced,

    /// <summary>Only the part given by the fill amount is shown.</summary>
    Filled,
}

/// <summary>From which side, or around what, an image fills.</summary>
public enum FillMethod { Horizontal, Vertical, Radial }

/// <summary>A sprite, or a plain rectangle in one colour.</summary>
public class Image : Graphic, ILayoutElement
{
    static readonly SKPaint PlainPaint = new() { IsAntialias = true };

    [Authored] Sprite? sprite;
    [Authored] Sprite? overrideSprite;
    [Authored] ImageType type;
    [Authored] bool preservesAspect;
    [Authored] FillMethod fillMethod;
    [Authored] float fillAmount = 1;

    /// <summary>Without a sprite it shows nothing, not a plain rectangle.</summary>
    public bool NeedsSprite;

    /// <summary>Without one it is a plain rectangle.</summary>
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            Change(ref sprite, value);
            Layout.MarkElementOf(this);
        }
    }

    /// <summary>Shown in place of <see cref="Sprite"/> while it is set.</summary>
    public Sprite? OverrideSprite
    {
        get => overrideSprite;
        set
        {
            Change(ref overrideSprite, value);
            Layout.MarkElementOf(this);
        }
    }

    /// <summary>How the sprite covers the rectangle.</summary>
    public ImageType Type { get => type; set => Change(ref type, value); }

    /// <summary>Keeps the sprite's proportions, in the middle of the rectangle.</summary>
    public bool PreservesAspect { get => preservesAspect; set => Change(ref preservesAspect, value); }

    /// <summary>How a filled image fills.</summary>
    public FillMethod FillMethod { get => fillMethod; set => Change(ref fillMethod, value); }

    /// <summary>The part that a filled image shows, 0 to 1.</summary>
    public float FillAmount
    {
        get => fillAmount;
        set
        {
            var before = fillAmount;
            fillAmount = Math.Clamp(value, 0, 1);
            if (before != fillAmount && ShowsFill(before, fillAmount))
                Repaint();
        }
    }

    Sprite? Shown => overrideSprite ?? sprite;

    protected internal override bool IsPlain => Shown == null && type != ImageType.Filled;

    public LayoutSize GetLayoutSize(Axis axis) => Shown is { } shown ? new LayoutSize(0, shown.Size[(int)axis], -1) : LayoutSize.Open;

    /// <summary>Whether another fill amount looks any different.</summary>
    protected virtual bool ShowsFill(float before, float now) => true;

    protected internal override bool LooksLike(Graphic other) => GetType() == typeof(Image) && type != ImageType.Filled
        && other is Image image && (image.Shown, image.type, image.preservesAspect) == (Shown, type, preservesAspect);

    protected internal override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        if (type == ImageType.Filled)
        {
            canvas.Save();
            ClipToFill(canvas, size);
        }
        if (Shown is { } shown)
            PaintSprite(canvas, shown, size, tint);
        else if (!NeedsSprite)
            PaintPlain(canvas, size, tint);
        if (type == ImageType.Filled)
            canvas.Restore();
    }

    /// <summary>Draws a sprite into a size, in the way that the image's type asks for.</summary>
    protected void PaintSprite(SKCanvas canvas, Sprite shown, Vector2 size, Color tint)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = SKColors.White.WithAlpha((byte)(tint.A * 255)) };
        using var filter = tint.WithAlpha(1) == Color.White ? null
            : SKColorFilter.CreateBlendMode(tint.WithAlpha(1).ToSkiaBytes(), SKBlendMode.Modulate);
        paint.ColorFilter = filter;
        if (type == ImageType.Sliced)
        {
            PaintSlices(canvas, shown, size, paint);
            return;
        }
        var area = size;
        if (preservesAspect)
            area = shown.Size * Math.Min(size.X / shown.Size.X, size.Y / shown.Size.Y);
        var corner = (size - area) / 2;
        var pixels = shown.Find(canvas.TotalMatrix.ScaleX * area.X / shown.Size.X);
        canvas.DrawImage(pixels, SKRect.Create(corner.X, corner.Y, area.X, area.Y), Smooth, paint);
    }

    static void PaintPlain(SKCanvas canvas, Vector2 size, Color tint)
    {
        PlainPaint.ColorF = tint.ToSkia();
        canvas.DrawRect(0, 0, size.X, size.Y, PlainPaint);
    }

    void PaintSlices(SKCanvas canvas, Sprite shown, Vector2 size, SKPaint paint)
    {
        var pixels = shown.Find(canvas.TotalMatrix.ScaleX);
        var border = shown.Border;
        var perUnit = pixels.Width / shown.Size.X;
        // A rectangle smaller than its corners shrinks them.
        var shrink = Math.Min(1,
            Math.Min(size.X / Math.Max(1, border.Left + border.Right), size.Y / Math.Max(1, border.Top + border.Bottom)));
        Span<float> fromX = [0, border.Left * perUnit, pixels.Width - border.Right * perUnit, pixels.Width];
        Span<float> fromY = [0, border.Top * perUnit, pixels.Height - border.Bottom * perUnit, pixels.Height];
        Span<float> toX = [0, border.Left * shrink, size.X - border.Right * shrink, size.X];
        Span<float> toY = [0, border.Top * shrink, size.Y - border.Bottom * shrink, size.Y];
        for (var y = 0; y < 3; y++)
            for (var x = 0; x < 3; x++)
                if (toX[x + 1] > toX[x] && toY[y + 1] > toY[y] && fromX[x + 1] > fromX[x] && fromY[y + 1] > fromY[y])
                    canvas.DrawImage(pixels, new SKRect(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]),
                        new SKRect(toX[x], toY[y], toX[x + 1], toY[y + 1]), Smooth, paint);
    }

    void ClipToFill(SKCanvas canvas, Vector2 size)
    {
        switch (fillMethod)
        {
            case FillMethod.Horizontal:
                canvas.ClipRect(SKRect.Create(size.X * fillAmount, size.Y), SKClipOperation.Intersect, true);
                break;
            case FillMethod.Vertical:
                var height = size.Y * fillAmount;
                canvas.ClipRect(SKRect.Create(0, size.Y - height, size.X, height), SKClipOperation.Intersect, true);
                break;
            case FillMethod.Radial when fillAmount < 1:
                var radius = size.Length();
                using (var wedge = new SKPathBuilder())
                {
                    wedge.MoveTo(size.X / 2, size.Y / 2);
                    wedge.ArcTo(new SKRect(size.X / 2 - radius, size.Y / 2 - radius, size.X / 2 + radius, size.Y / 2 + radius),
                        -90, fillAmount * 360, false);
                    wedge.Close();
                    using var shape = wedge.Detach();
                    canvas.ClipPath(shape, SKClipOperation.Intersect, true);
                }
                break;
        }
    }

    static SKSamplingOptions Smooth => new(SKFilterMode.Linear, SKMipmapMode.None);
}
