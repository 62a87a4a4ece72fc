/*
 * Paints a burst of 14 rays from the centre with a radius of half the height, in a tone between
 * the tint and its fully transparent form.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>Light that spreads from behind a prize.</summary>
public sealed class Rays : Graphic
{
    public static Element Of(Color color, float size) => new Element("Rays").Size(size, size).Free()
        .With<Rays>(rays => (rays.Color, rays.Fineness) = (color, 0.5f));

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint) =>
        canvas.Burst(size / 2, size.Y / 2, new Tone(tint, tint.WithAlpha(0)), rays: 14);
}
