/*
 * Paints a backdrop, a faint burst above the middle and then the strips, each layer over the one
 * before. Places and sizes follow from the size of the graphic and a seeded random source. Nothing
 * is kept between paints.
 */
using System.Numerics;
using Dova.Engine;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>Fills the screen in the game's colours, with slanted strips that the game seems to race through.</summary>
public sealed class SpeedLines : Graphic
{
    const int Strips = 26;
    const int Seed = 7;

    static readonly Tone Backdrop = Tone.Of(0x3A4CC0, 0x131A52);

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        using var sheet = Brush.Box(new SKRect(0, 0, size.X, size.Y), 0, 0);
        canvas.Fill(sheet, Backdrop);
        canvas.Save();
        // The burst's radius is 0.62 of the width, and strips may start outside, so both would
        // spill over the edges.
        canvas.ClipRect(new SKRect(0, 0, size.X, size.Y));
        canvas.Burst(new Vector2(size.X / 2, size.Y * 0.45f), size.X * 0.62f,
            new Tone(Color.White.WithAlpha(0.13f), Color.White.WithAlpha(0)), 16);
        // Starting from the same seed keeps the strips in place at each repaint. Adding or
        // reordering draws rearranges them.
        var dice = new RandomSource(Seed);
        for (var i = 0; i < Strips; i++)
        {
            var height = dice.Range(6, 46) * size.Y / 1080;
            var top = dice.Range(0, size.Y);
            var width = dice.Range(0.12f, 0.42f) * size.X;
            // Strips start from both sides, so that the middle stays calm.
            var left = i % 2 == 0 ? dice.Range(-0.1f, 0.06f) * size.X : size.X - width + dice.Range(-0.04f, 0.1f) * size.X;
            using var strip = Brush.Box(SKRect.Create(left, top, width, height), height * 0.2f);
            // The first match wins: strip 21 divides by 7 and by 3, and is cyan.
            var color = i % 7 == 0 ? Palette.Cyan.WithAlpha(0.5f) : i % 3 == 0 ? Palette.Line.WithAlpha(0.6f) : Palette.Well.WithAlpha(0.2f);
            canvas.Fill(strip, color);
        }
        canvas.Restore();
    }
}
