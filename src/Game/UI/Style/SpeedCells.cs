/*
 * Paints one row of bars in two versions, dark for the empty picture and coloured for the full
 * one. EndOf gives the place where the full version ends, rounded to a whole bar and set in the
 * middle of a gap. Bars and end both rest on Pitch, so they stay aligned at any size.
 */
using Dova.Engine;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>Slanted bars that grow towards full speed and light up by the image's fill amount.</summary>
public sealed class SpeedCells : FilledPicture
{
    const int Bars = 18;
    const float WidthPart = 0.75f;
    const float LowestPart = 0.21f;

    protected override float Reach => 6;

    /// <summary>Only whole bars light up.</summary>
    protected override float EndOf(float amount, Vector2 size) =>
        MathF.Round(amount * Bars) * Pitch(size) - Pitch(size) * (1 - WidthPart) / 2;

    protected override void PaintEmpty(SKCanvas canvas, Vector2 size) => PaintBars(canvas, size, isLit: false);

    protected override void PaintFull(SKCanvas canvas, Vector2 size) => PaintBars(canvas, size, isLit: true);

    static void PaintBars(SKCanvas canvas, Vector2 size, bool isLit)
    {
        for (var i = 0; i < Bars; i++)
        {
            // Divided by one less than Bars, so that the last bar gets exactly 1 and with it the
            // full height.
            var at = i / (Bars - 1f);
            var height = size.Y * (LowestPart + (1 - LowestPart) * MathF.Pow(at, 1.6f));
            var width = Pitch(size) * WidthPart + height * Metrics.Slant;
            using var bar = Brush.Box(SKRect.Create(i * Pitch(size), size.Y - height, width, height), 3);
            canvas.Stroke(bar, Palette.Navy.WithAlpha(0.75f), 6);
            canvas.Fill(bar, isLit ? Heat(at) : Tone.Of(0x33408F, 0x1A2460));
        }
    }

    /// <summary>
    /// Leaves room for the lean of the last, full-height bar.
    /// </summary>
    static float Pitch(Vector2 size) => (size.X - size.Y * Metrics.Slant) / Bars;

    static Tone Heat(float at)
    {
        // Both branches give yellow at 0.6, so the colours have no jump.
        var color = at < 0.6f ? Color.Lerp(Palette.Cyan, Palette.Yellow, at / 0.6f)
            : Color.Lerp(Palette.Yellow, Palette.Magenta, (at - 0.6f) / 0.4f);
        return new Tone(Color.Lerp(color, Color.White, 0.35f), color);
    }
}
