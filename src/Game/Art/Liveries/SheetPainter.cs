/*
 * Paints one team's square texture sheet: colour squares, both sides of the machine, the tyre
 * tread and the number plate. Paint scales the canvas so that the painters can place things in
 * shares of the sheet, 0 to 1 from the top left, at the areas that Sheet gives. The painters of
 * sides, tread and plate each set up coordinates of their own between Save and Restore, so that
 * none leaves its transform to the next.
 */
using SkiaSharp;
using static Dova.Art.Liveries.Team;

namespace Dova.Art.Liveries;

public sealed class SheetPainter(Team team, int pixels)
{
    /// <summary>
    /// The caller owns the bitmap and has to dispose of it; only the canvas is released here.
    /// </summary>
    public SKBitmap Paint()
    {
        var bitmap = new SKBitmap(pixels, pixels, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(team.Primary);
        // Must come before the painters, which measure in shares: at 1024 pixels, 0.25 lands on
        // pixel 256.
        canvas.Scale(pixels);
        PaintSwatches(canvas);
        PaintSide(canvas, Sheet.RightSide, false);
        PaintSide(canvas, Sheet.LeftSide, true);
        PaintTread(canvas);
        PaintPlate(canvas);
        return bitmap;
    }

    /// <summary>
    /// A swatch without a case shows up as a magenta square, since PaintSwatches goes through the
    /// whole enum.
    /// </summary>
    SKColor ColourOf(Swatch swatch) => swatch switch
    {
        Swatch.Primary => team.Primary,
        Swatch.Secondary => team.Secondary,
        Swatch.Accent => team.Accent,
        Swatch.Rim => team.Rim,
        Swatch.DarkPlastic => Hex("22242F"),
        Swatch.Rubber => Hex("30313D"),
        Swatch.Steel => Hex("C8CCD8"),
        Swatch.DarkMetal => Hex("3C4154"),
        Swatch.Gold => Hex("FFB93A"),
        Swatch.Seat => Hex("2B2C38"),
        Swatch.HeadLamp => Hex("DFF6FF"),
        Swatch.TailLamp => Hex("FF2A3C"),
        Swatch.SmokedGlass => Hex("1A2440"),
        Swatch.Display => Hex("2BD9FF"),
        Swatch.White => Hex("F4F6FF"),
        Swatch.Black => Hex("14151C"),
        _ => SKColors.Magenta
    };

    void PaintSwatches(SKCanvas canvas)
    {
        foreach (var swatch in Enum.GetValues<Swatch>())
        {
            var square = Sheet.Square(swatch);
            using var paint = new SKPaint { Color = ColourOf(swatch) };
            canvas.DrawRect(square.Left, square.Top, square.Width, square.Height, paint);
        }
    }

    void PaintSide(SKCanvas canvas, SheetArea area, bool facesLeft)
    {
        canvas.Save();
        // Set while the canvas still measures in sheet shares; it keeps a livery that runs past
        // its area off the neighbouring ones.
        canvas.ClipRect(new SKRect(area.Left, area.Top, area.Left + area.Width, area.Top + area.Height));
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / (Sheet.SideFront - Sheet.SideRear), area.Height / (Sheet.SideTop - Sheet.SideBottom));
        if (facesLeft)
        {
            // Side coordinates have y upwards, the canvas downwards, so both cases flip y. Here x
            // is flipped too, which puts SideFront on the area's left edge.
            canvas.Translate(Sheet.SideFront, Sheet.SideTop);
            canvas.Scale(-1, -1);
        }
        else
        {
            canvas.Translate(-Sheet.SideRear, Sheet.SideTop);
            canvas.Scale(1, -1);
        }
        Livery.Paint(canvas, team, facesLeft);
        canvas.Restore();
    }

    void PaintTread(SKCanvas canvas)
    {
        var area = Sheet.Tread;
        canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width, area.Height);
        using var rubber = new SKPaint { Color = ColourOf(Swatch.Rubber), IsAntialias = true };
        canvas.DrawRect(0, 0, 1, 1, rubber);
        using var groove = new SKPaint { Color = Hex("0B0C12"), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 0.06f };
        // Mirrors the groove about the middle: its end at y 0.85 lies at x 0.20 and 0.80.
        foreach (var side in (float[])[-1, 1])
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(0.5f + side * 0.05f, 0.15f);
            builder.LineTo(0.5f + side * 0.16f, 0.55f);
            builder.LineTo(0.5f + side * 0.30f, 0.85f);
            using var line = builder.Detach();
            canvas.DrawPath(line, groove);
        }
        using var stripe = new SKPaint { Color = team.Rim };
        canvas.DrawRect(0.075f, 0, 0.022f, 1, stripe);
        // The first stripe mirrored: 1 - 0.075 - 0.022 = 0.903.
        canvas.DrawRect(0.903f, 0, 0.022f, 1, stripe);
        canvas.Restore();
    }

    void PaintPlate(SKCanvas canvas)
    {
        var area = Sheet.NumberPlate;
        canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width, area.Height);
        using var board = new SKPaint { Color = Hex("F4F6FF") };
        canvas.DrawRect(0, 0, 1, 1, board);
        canvas.Write(team.Number.ToString(), 0.5f, 0.5f, 0.80f, 0.84f, Hex("141B45"));
        canvas.Restore();
    }
}
