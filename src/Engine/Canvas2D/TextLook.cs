using SkiaSharp;

namespace Dova.Engine.Canvas2D;

/// <summary>What letters are made of: their outline, the drop below them and a shade from top to bottom. Shared by many texts.</summary>
public sealed class TextLook : Asset
{
    /// <summary>Letters in one colour and nothing else.</summary>
    public static readonly TextLook Plain = new() { Name = "Plain" };

    /// <summary>Width of the outline around the letters.</summary>
    public float Outline;

    /// <summary>Of the outline and of the drop.</summary>
    public Color OutlineColor = Color.Black;

    /// <summary>How far below the letters their outline is repeated.</summary>
    public float Drop;

    /// <summary>Multiplies the text's colour at the top of the capitals.</summary>
    public Color Top = Color.White;

    /// <summary>Multiplies the text's colour at the base line.</summary>
    public Color Bottom = Color.White;

    // Reused, because texts change all the time in a race. Only the main thread draws.
    static readonly SKPaint PlainPaint = new() { IsAntialias = true };
    static readonly SKPaint UnderPaint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    static readonly Dictionary<(float CapHeight, SKColor Top, SKColor Bottom), SKPaint> Shades = [];

    /// <summary>Nothing but letters in one colour.</summary>
    public bool IsPlain => Outline <= 0 && Drop <= 0 && Top == Bottom;

    /// <summary>How far it draws beyond the letters.</summary>
    public float Reach => Outline + Drop;

    internal void DrawUnder(SKCanvas canvas, SKTextBlob text, float x, float y)
    {
        if (Outline <= 0 && Drop <= 0)
            return;
        UnderPaint.ColorF = OutlineColor.ToSkia();
        UnderPaint.Style = Outline > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        UnderPaint.StrokeWidth = Outline * 2;
        if (Drop > 0)
            canvas.DrawText(text, x, y + Drop, UnderPaint);
        if (Outline > 0)
            canvas.DrawText(text, x, y, UnderPaint);
    }

    internal void DrawFace(SKCanvas canvas, SKTextBlob text, float x, float y, float capHeight, Color color)
    {
        if (Top == Bottom)
        {
            PlainPaint.ColorF = (color * Top).ToSkia();
            canvas.DrawText(text, x, y, PlainPaint);
            return;
        }
        // The shade lies on the base line of every text, so one serves for all of a size and colour.
        canvas.Save();
        canvas.Translate(x, y);
        canvas.DrawText(text, 0, 0, ShadedPaint(capHeight, color));
        canvas.Restore();
    }

    SKPaint ShadedPaint(float capHeight, Color color)
    {
        const int MostShades = 32;
        var (top, bottom) = ((color * Top).ToSkiaBytes(), (color * Bottom).ToSkiaBytes());
        if (Shades.TryGetValue((capHeight, top, bottom), out var paint))
            return paint;
        if (Shades.Count >= MostShades)
            Shades.Clear();
        using var shade = SKShader.CreateLinearGradient(new SKPoint(0, -capHeight), default, [top, bottom], SKShaderTileMode.Clamp);
        return Shades[(capHeight, top, bottom)] = new SKPaint { IsAntialias = true, Shader = shade };
    }
}
