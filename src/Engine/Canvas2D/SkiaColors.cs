using SkiaSharp;

namespace Dova.Engine.Canvas2D;

/// <summary>Colours for the 2D canvas.</summary>
public static class SkiaColors
{
    /// <summary>With fractions, for paints.</summary>
    public static SKColorF ToSkia(this Color color) => new(color.R, color.G, color.B, color.A);

    /// <summary>With bytes, for filters and gradients.</summary>
    public static SKColor ToSkiaBytes(this Color color) => (SKColor)color.ToSkia();
}
