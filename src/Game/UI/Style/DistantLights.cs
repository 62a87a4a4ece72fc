using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>An evening street far out of focus, for screens that are read rather than watched. It hides and blocks all behind it.</summary>
public sealed class DistantLights : Graphic
{
    const int Lamps = 46;

    /// <summary>There is nothing sharp in it, and painting it is slow.</summary>
    const float Sharpness = 0.4f;

    static readonly Color[] LampColors = [Palette.Magenta, Palette.Orange, Palette.Violet, Palette.Yellow, Palette.Cyan];

    public static Element Curtain() => new Element("Curtain").Fill().With<DistantLights>(lights => (lights.RaycastTarget, lights.Fineness) = (true, Sharpness));

    protected override bool IsSelfContained => true;

    /// <summary>Its picture's soft edge lies beyond the screen's.</summary>
    protected override float Reach => 8;

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        using var area = Brush.Box(new SKRect(-Reach, -Reach, size.X + Reach, size.Y + Reach), 0, 0);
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
