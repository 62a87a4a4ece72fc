using System.Numerics;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>Shows how far something has come, by the image's fill amount.</summary>
public sealed class Bar : Image
{
    public static readonly Tone Progress = Tone.Of(0x6FEBFF, 0x16B4E6);
    public static readonly Tone Gold = Tone.Of(0xFFE07A, 0xFFAA1E);

    static readonly ShaderProperty CellCount = "_CellCount";

    [Authored] Tone tone = Progress;
    [Authored] int cells = 1;
    [Authored] float mark = -1;

    public Tone Tone { get => tone; set => Change(ref tone, value); }

    /// <summary>Parts divided by gaps. A material with the value "_CellCount" decides over it.</summary>
    public int Cells { get => cells; set => Change(ref cells, value); }

    /// <summary>A line across it at this part, for what has to be reached; negative for none.</summary>
    public float Mark { get => mark; set => Change(ref mark, value); }

    protected override bool IsPlain => false;

    protected override float Reach => 14;

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        var area = new SKRect(0, 0, size.X, size.Y);
        using var track = Brush.Box(area, size.Y * 0.24f);
        canvas.Fill(track, Tone.Of(0x060A22, 0x121A4A));
        var inner = area;
        inner.Inflate(-5 - 5 * Metrics.Slant, -5);
        using (var channel = Brush.Box(inner, inner.Height * 0.22f))
        {
            canvas.Save();
            canvas.ClipPath(channel, SKClipOperation.Intersect, true);
            PaintFill(canvas, inner, tint);
            canvas.Restore();
        }
        canvas.Stroke(track, new Tone(Color.White.WithAlpha(0.14f), Color.White.WithAlpha(0.3f)), 2);
        if (mark >= 0)
            PaintMark(canvas, area);
    }

    void PaintFill(SKCanvas canvas, SKRect inner, Color tint)
    {
        var shift = inner.Height * Metrics.Slant;
        var length = inner.Width - shift;
        var end = inner.Left + length * FillAmount;
        using var fill = Brush.Stripe(inner.Left - shift, length * FillAmount + shift, inner.Top, inner.Bottom);
        canvas.Fill(fill, new Tone(tone.Top * tint, tone.Bottom * tint));
        using var gloss = Brush.Stripe(inner.Left, length * FillAmount, inner.Top, inner.Top + inner.Height * 0.36f);
        canvas.Fill(gloss, Color.White.WithAlpha(0.3f));
        using var tip = Brush.Stripe(end - 8, 8, inner.Top, inner.Bottom);
        if (FillAmount is > 0.02f and < 1)
            canvas.Fill(tip, Color.White.WithAlpha(0.85f));
        var parts = Material is { } material && material.Properties.Has(CellCount) ? (int)material.Properties.GetFloat(CellCount) : cells;
        for (var i = 1; i < parts; i++)
        {
            using var gap = Brush.Stripe(inner.Left + length * i / parts - 3, 6, inner.Top, inner.Bottom);
            canvas.Fill(gap, Palette.Well);
        }
    }

    void PaintMark(SKCanvas canvas, SKRect area)
    {
        var x = (area.Width - area.Height * Metrics.Slant) * mark;
        using var line = Brush.Stripe(x - 4 - 9 * Metrics.Slant, 8, -9, area.Bottom + 9);
        canvas.Stroke(line, Palette.Well, 6);
        canvas.Fill(line, Palette.Text);
    }
}
