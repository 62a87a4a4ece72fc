using Dova.Engine.Canvas2D;
using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>Repeats a graphic's shape in one colour, behind it.</summary>
public abstract class ShapeEffect : GraphicEffect
{
    [Authored] Color effectColor = Color.Black.WithAlpha(0.5f);
    [Authored] Vector2 effectDistance = new(1, -1);
    [Authored] bool useGraphicAlpha = true;

    /// <summary>The colour of the copies.</summary>
    public Color EffectColor { get => effectColor; set => Change(ref effectColor, value); }

    /// <summary>How far the shape is moved, y up.</summary>
    public Vector2 EffectDistance { get => effectDistance; set => Change(ref effectDistance, value); }

    /// <summary>Where the graphic is see-through, the effect is so too.</summary>
    public bool UseGraphicAlpha { get => useGraphicAlpha; set => Change(ref useGraphicAlpha, value); }

    protected internal override float ReachOf(Vector2 size) => Math.Max(Math.Abs(effectDistance.X), Math.Abs(effectDistance.Y));

    private protected SKImageFilter Repeat(float x, float y, SKImageFilter? input)
    {
        var shape = input;
        if (!useGraphicAlpha)
        {
            // Any visible point counts in full.
            var table = new byte[256];
            Array.Fill(table, (byte)255, 1, 255);
            shape = SKImageFilter.CreateColorFilter(SKColorFilter.CreateTable(table, null, null, null), input);
        }
        return SKImageFilter.CreateDropShadowOnly(x, -y, 0, 0, effectColor.ToSkiaBytes(), shape);
    }
}

/// <summary>One copy of the graphic's shape to the side.</summary>
public sealed class Shadow : ShapeEffect
{
    protected internal override SKImageFilter CreateFilter() =>
        SKImageFilter.CreateMerge([Repeat(EffectDistance.X, EffectDistance.Y, null), SKImageFilter.CreateOffset(0, 0)]);
}

/// <summary>Copies of the graphic's shape to all four corners.</summary>
public sealed class Outline : ShapeEffect
{
    protected internal override SKImageFilter CreateFilter()
    {
        var (x, y) = (EffectDistance.X, EffectDistance.Y);
        return SKImageFilter.CreateMerge(
            [Repeat(x, y, null), Repeat(x, -y, null), Repeat(-x, y, null), Repeat(-x, -y, null), SKImageFilter.CreateOffset(0, 0)]);
    }
}

/// <summary>Shears the graphic about its pivot: x by the height, then y by the new x.</summary>
public sealed class Skew : GraphicEffect
{
    [Authored] Vector2 amount;

    /// <summary>Units aside for a unit of height, and units up for a unit of width.</summary>
    public Vector2 Amount { get => amount; set => Change(ref amount, value); }

    protected internal override Matrix3x2 Warp => new(1, amount.Y, amount.X, 1 + amount.X * amount.Y, 0, 0);

    protected internal override float ReachOf(Vector2 size) =>
        Math.Abs(amount.X) * size.Y + Math.Abs(amount.Y) * (size.X + Math.Abs(amount.X) * size.Y);
}
