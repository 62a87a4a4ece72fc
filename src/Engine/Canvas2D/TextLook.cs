using SkiaSharp;

namespace Dova.Engine.Canvas2D;

/// <summary>What letters are made of: their outline, the drop below them and a shade from top to bottom. Shared by many texts.</summary>
public sealed class TextLook : Asset
{
    public static readonly TextLook Plain = new() { Name = "Plain" };

    /// <summary>Width of the outline around the letters.</summary>
    public float Outline;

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

    /// <summary>Nothing but letters in one colour.</summary>
    internal bool IsPlain => Outline <= 0 && Drop <= 0 && Top == Bottom;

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
        using var shade = SKShader.CreateLinearGradient(new SKPoint(0, y - capHeight), new SKPoint(0, y),
            [(color * Top).ToSkiaBytes(), (color * Bottom).ToSkiaBytes()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shade };
        canvas.DrawText(text, x, y, paint);
    }
}
