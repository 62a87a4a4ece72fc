namespace Dova.Engine.Interface;

/// <summary>One of nine points of a rectangle.</summary>
public enum Anchor
{
    TopLeft, Top, TopRight,
    Left, Center, Right,
    BottomLeft, Bottom, BottomRight,
}

/// <summary>Where anchors lie.</summary>
public static class Anchors
{
    /// <summary>The point as parts of width and height, from the lower left corner.</summary>
    public static Vector2 ToPoint(this Anchor anchor) => new((int)anchor % 3 / 2f, 1 - (int)anchor / 3 / 2f);

    /// <summary>How much of the free room lies before the content: from the left, or from the top.</summary>
    internal static float Part(this Anchor anchor, Axis axis) => axis == Axis.Horizontal ? (int)anchor % 3 / 2f : (int)anchor / 3 / 2f;
}
