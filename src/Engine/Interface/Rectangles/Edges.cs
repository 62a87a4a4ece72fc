namespace Dova.Engine.Interface;

/// <summary>Distances from the four sides of a rectangle, inwards.</summary>
public record struct Edges(float Left, float Bottom, float Right, float Top)
{
    /// <summary>The same on every side.</summary>
    public Edges(float all) : this(all, all, all, all) { }

    /// <summary>The same left and right, and the same above and below.</summary>
    public Edges(float horizontal, float vertical) : this(horizontal, vertical, horizontal, vertical) { }

    /// <summary>Both distances along an axis together.</summary>
    public readonly float Sum(Axis axis) => axis == Axis.Horizontal ? Left + Right : Top + Bottom;

    /// <summary>The distance from the side at which a layout begins: left or top.</summary>
    public readonly float Start(Axis axis) => axis == Axis.Horizontal ? Left : Top;

    /// <summary>What they leave of a rectangle.</summary>
    public readonly Rect Inset(Rect rect) => new(rect.X + Left, rect.Y + Bottom, rect.Width - Left - Right, rect.Height - Bottom - Top);

    public static Edges operator +(Edges a, Edges b) => new(a.Left + b.Left, a.Bottom + b.Bottom, a.Right + b.Right, a.Top + b.Top);
}
