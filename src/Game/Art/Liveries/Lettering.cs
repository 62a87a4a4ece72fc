/*
 * Draws text as outlines fitted to a given size, with one typeface loaded once and shared by all
 * calls.
 */
using SkiaSharp;

namespace Dova.Art.Liveries;

static class Lettering
{
    static readonly SKTypeface face = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "Display.ttf"));

    /// <summary>Writes capitals centred on a point, as high as asked for unless they would grow too wide.</summary>
    public static void Write(this SKCanvas canvas, string text, float x, float y, float capitalHeight, float widest, SKColor colour)
    {
        using var font = new SKFont(face, 200) { Hinting = SKFontHinting.None, Subpixel = true };
        using var path = font.GetTextPath(text, new SKPoint(0, 0));
        var bounds = path.TightBounds;
        // Takes the stricter limit and keeps proportions. Dividing by the measured bounds cancels
        // the font size of 200.
        var scale = MathF.Min(capitalHeight / bounds.Height, widest / bounds.Width);
        canvas.Save();
        // Canvas steps act on the path in reverse: it is centred on the origin, scaled, then moved
        // to the point.
        canvas.Translate(x, y);
        canvas.Scale(scale);
        canvas.Translate(-bounds.MidX, -bounds.MidY);
        using var ink = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(path, ink);
        canvas.Restore();
    }
}
