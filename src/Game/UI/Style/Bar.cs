/*
 * Paints a slanted progress bar as an empty track, a full one and a bright tip at the end of the
 * fill. EndOf turns a part of the way into an x, and the gaps and the mark use it too, so they
 * line up with the fill. The fill amount itself comes from the base class.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Rendering;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>Shows how far something has come, by the image's fill amount.</summary>
public sealed class Bar : FilledPicture
{
    public static readonly Tone Progress = Tone.Of(0x6FEBFF, 0x16B4E6);
    public static readonly Tone Gold = Tone.Of(0xFFE07A, 0xFFAA1E);

    const float Rim = 5;
    const float TipWidth = 8;

    static readonly ShaderProperty CellCount = "_CellCount";
    static readonly SKPaint TipPaint = new() { IsAntialias = true, ColorF = Color.White.WithAlpha(0.85f).ToSkia() };

    [Authored] Tone tone = Progress;
    [Authored] int cells = 1;
    [Authored] float mark = -1;

    public Tone Tone { get => tone; set => ChangeLook(ref tone, value); }

    /// <summary>Parts divided by gaps. A material with the value "_CellCount" decides over it.</summary>
    public int Cells { get => cells; set => ChangeLook(ref cells, value); }

    /// <summary>A line across it at this part, for what has to be reached; negative for none.</summary>
    public float Mark { get => mark; set => ChangeLook(ref mark, value); }

    /// <summary>
    /// The mark stands out by 9 above and below, and half of its 6 wide stroke adds 3: 12 in all,
    /// which has to stay within this.
    /// </summary>
    protected override float Reach => 14;

    protected override int Parts =>
        Material is { } material && material.Properties.Has(CellCount) ? (int)material.Properties.GetFloat(CellCount) : cells;

    /// <summary>
    /// Measured at the bottom edge, as Brush.Stripe expects. The lean is taken off the width, so 1
    /// ends a rim's width before the track's lower right corner.
    /// </summary>
    protected override float EndOf(float amount, Vector2 size) =>
        amount <= 0 ? 0 : Rim + (size.X - 2 * Rim - size.Y * Metrics.Slant) * amount;

    protected override void PaintEmpty(SKCanvas canvas, Vector2 size)
    {
        using var track = Brush.Box(new SKRect(0, 0, size.X, size.Y), size.Y * 0.24f);
        canvas.Fill(track, Tone.Of(0x060A22, 0x121A4A));
        PaintFrame(canvas, size, track);
    }

    protected override void PaintFull(SKCanvas canvas, Vector2 size)
    {
        using var track = Brush.Box(new SKRect(0, 0, size.X, size.Y), size.Y * 0.24f);
        // The sides lean, so a rim's height above the bottom the track's edge has moved by Rim *
        // Slant. Adding that keeps the rim 5 wide along both sides.
        var inner = new SKRect(Rim * (1 + Metrics.Slant), Rim, size.X - Rim * (1 + Metrics.Slant), size.Y - Rim);
        using var channel = Brush.Box(inner, inner.Height * 0.22f);
        canvas.Save();
        canvas.ClipPath(channel, SKClipOperation.Intersect, true);
        canvas.Fill(channel, tone);
        using var gloss = Brush.Stripe(0, size.X, inner.Top, inner.Top + inner.Height * 0.36f);
        canvas.Fill(gloss, Color.White.WithAlpha(0.3f));
        for (var i = 1; i < Parts; i++)
        {
            // Four parts give gaps at 0.25, 0.5 and 0.75; taking off 3 centres the width of 6. One
            // part gives none.
            using var gap = Brush.Stripe(EndOf(i / (float)Parts, size) - 3, 6, 0, size.Y);
            canvas.Fill(gap, Palette.Well);
        }
        canvas.Restore();
        // Comes after the restore, or the channel's clip would cut off the frame and the mark.
        PaintFrame(canvas, size, track);
    }

    protected override void PaintTip(SKCanvas canvas, Vector2 size, float end)
    {
        if (FillAmount is <= 0.02f or >= 1)
            return;
        canvas.Save();
        // Shift and skew cancel out at the bottom, where the end is measured; at the top the tip
        // lies size.Y * Slant farther right, like the track.
        canvas.Translate(size.Y * Metrics.Slant, 0);
        canvas.Skew(-Metrics.Slant, 0);
        canvas.DrawRect(end - TipWidth, Rim, TipWidth, size.Y - 2 * Rim, TipPaint);
        canvas.Restore();
    }

    void PaintFrame(SKCanvas canvas, Vector2 size, SKPath track)
    {
        canvas.Stroke(track, new Tone(Color.White.WithAlpha(0.14f), Color.White.WithAlpha(0.3f)), 2);
        if (mark < 0)
            return;
        // The line starts 9 below the bar, where the slant has carried it 9 * Slant to the left.
        // With that and half its width taken off, its middle meets EndOf at the bar's bottom edge.
        using var line = Brush.Stripe(EndOf(mark, size) - 4 - 9 * Metrics.Slant, 8, -9, size.Y + 9);
        canvas.Stroke(line, Palette.Well, 6);
        canvas.Fill(line, Palette.Text);
    }
}
