using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>An evening street far out of focus, for screens that are read rather than watched. It hides and blocks all behind it.</summary>
public sealed class DistantLights : Graphic
{
    const int Lamps = 46;

    /// <summary>Units to a pixel: there is nothing sharp in it, and painting it is slow.</summary>
    const float Grain = 4;

    static readonly Color[] LampColors = [Palette.Magenta, Palette.Orange, Palette.Violet, Palette.Yellow, Palette.Cyan];

    public static Element Curtain() => new Element("Curtain").Fill().With<DistantLights>(lights => lights.RaycastTarget = true);

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)(size.X / Grain) + 2, (int)(size.Y / Grain) + 2, SKColorType.Rgba8888));
        surface.Canvas.Scale(1 / Grain);
        PaintStreet(surface.Canvas, size);
        using var picture = surface.Snapshot();
        canvas.DrawImage(picture, new SKRect(0, 0, size.X / Grain, size.Y / Grain), new SKRect(0, 0, size.X, size.Y),
            new SKSamplingOptions(SKFilterMode.Linear));
    }

    static void PaintStreet(SKCanvas canvas, Vector2 size)
    {
        using var area = Brush.Box(new SKRect(-Grain, -Grain, size.X + 2 * Grain, size.Y + 2 * Grain), 0, 0);
        canvas.Fill(area, Tone.Of(0x4A2C9A, 0x0E1538));
        Glow(canvas, size * new Vector2(0.55f, 0.1f), size.Y * 0.8f, Color.Rgb(0xFF7FA8).WithAlpha(0.5f), core: 0);
        var random = new RandomSource(5);
        for (var i = 0; i < Lamps; i++)
        {
            var height = random.Range(0f, 0.9f);
            var color = LampColors[i % LampColors.Length].WithAlpha(random.Range(0.08f, 0.24f) * (1 - height * 0.7f));
            Glow(canvas, size * new Vector2(random.Range(0f, 1f), height), size.Y * random.Range(0.025f, 0.085f), color, core: 0.6f);
        }
    }

    /// <param name="core">The part of the radius from which it fades.</param>
    static void Glow(SKCanvas canvas, Vector2 center, float radius, Color color, float core)
    {
        using var shade = SKShader.CreateRadialGradient(new(center.X, center.Y), radius,
            [color.ToSkiaBytes(), color.WithAlpha(0).ToSkiaBytes()], [core, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shade };
        canvas.DrawCircle(center.X, center.Y, radius, paint);
    }
}
