using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>Cells around a disc that light up one after the other, by the image's fill amount. Full, the whole disc glows.</summary>
public sealed class ChargeRing : Image
{
    const int Cells = 20;
    const float Step = 360f / Cells;
    const float Gap = 5;
    const float Thickness = 20;
    const float Inset = 19;
    const float CorePart = 0.66f;

    // Reused, because the charge changes all through a race.
    static readonly SKPaint Unlit = new()
    {
        IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Thickness, ColorF = Color.Rgb(0x2B3A8C).WithAlpha(0.55f).ToSkia(),
    };
    static readonly SKPaint Lit = new()
    {
        IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Thickness, ColorF = Palette.Cyan.ToSkia(),
    };

    /// <summary>Around all lit cells at once: a glow for each would take a whole frame.</summary>
    static readonly SKPaint Glow = new()
    {
        ImageFilter = SKImageFilter.CreateDropShadow(0, 0, 5, 5, Palette.Cyan.WithAlpha(0.7f).ToSkiaBytes()),
    };

    SKPicture? disc;
    SKPicture? core;
    SKPicture? glowingCore;
    float keptSize;

    protected override bool IsPlain => false;

    protected override float Reach => Depth.Raised.Drop + Depth.Raised.Blur;

    /// <summary>Only whole cells show, so most changes of the amount draw nothing.</summary>
    protected override bool ShowsFill(float before, float now) => LitAt(before) != LitAt(now);

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        if (keptSize != size.X)
        {
            keptSize = size.X;
            disc = Record(PaintDisc);
            core = Record((target, radius) => PaintCore(target, radius, isFull: false));
            glowingCore = Record((target, radius) => PaintCore(target, radius, isFull: true));
        }
        var lit = LitAt(FillAmount);
        canvas.DrawPicture(disc);
        var track = new SKRect(Inset, Inset, size.X - Inset, size.X - Inset);
        DrawCells(lit, Cells, Unlit);
        if (lit > 0)
        {
            // Without its bounds a layer takes as many pixels as the window has.
            canvas.SaveLayer(SKRect.Inflate(track, Thickness, Thickness), Glow);
            DrawCells(0, lit, Lit);
            canvas.Restore();
        }
        canvas.DrawPicture(lit == Cells ? glowingCore : core);

        void DrawCells(int from, int to, SKPaint paint)
        {
            for (var i = from; i < to; i++)
                canvas.DrawArc(track, -90 + i * Step + Gap / 2, Step - Gap, false, paint);
        }
    }

    static void PaintDisc(SKCanvas canvas, float radius)
    {
        using var shape = Circle(radius, radius);
        canvas.Cast(shape, Depth.Raised);
        canvas.Fill(shape, new Tone(Palette.Surface.WithAlpha(0.92f), Palette.Well.WithAlpha(0.94f)));
        canvas.InnerEdge(shape, 0.3f);
    }

    static void PaintCore(SKCanvas canvas, float radius, bool isFull)
    {
        using var shape = Circle(radius, radius * CorePart);
        if (isFull)
        {
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 30);
            using var glow = new SKPaint { IsAntialias = true, MaskFilter = blur, ColorF = Palette.Cyan.ToSkia() };
            glow.BlendMode = SKBlendMode.Plus;
            canvas.DrawPath(shape, glow);
        }
        canvas.Fill(shape, isFull ? Tone.Of(0x9AF6FF, 0x12B2E4) : Tone.Of(0x33459F, 0x1A2460));
        canvas.InnerEdge(shape, 0.75f);
    }

    SKPicture Record(Action<SKCanvas, float> paint)
    {
        using var recorder = new SKPictureRecorder();
        paint(recorder.BeginRecording(new SKRect(-Reach, -Reach, keptSize + Reach, keptSize + Reach)), keptSize / 2);
        return recorder.EndRecording();
    }

    static int LitAt(float amount) => (int)MathF.Ceiling(amount * Cells - 0.001f);

    static SKPath Circle(float middle, float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddCircle(middle, middle, radius, SKPathDirection.Clockwise);
        return builder.Detach();
    }
}
