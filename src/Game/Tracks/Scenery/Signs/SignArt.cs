using SkiaSharp;

namespace Dova.World;

/// <summary>One picture within the sign atlas, which keeps it at a scale of the size that it is painted in.</summary>
public sealed record SignArt(SKRectI Area, Action<SignBrush> Paint, float Scale = 1)
{
    public const int AtlasSize = 2048;

    /// <summary>Keeps neighbours from bleeding in where the atlas is shown small.</summary>
    const int Margin = 2;

    /// <summary>Textures count rows from below.</summary>
    public Vector2 LowerLeft => new Vector2(Area.Left + Margin, AtlasSize - Area.Bottom + Margin) / AtlasSize;
    public Vector2 UpperRight => new Vector2(Area.Right - Margin, AtlasSize - Area.Top - Margin) / AtlasSize;
    public float Aspect => Area.Width / (float)Area.Height;
}
