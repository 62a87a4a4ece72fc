namespace Dova.Engine.Splines;

/// <summary>A smooth line through knots.</summary>
public sealed class Spline(Vector3[] knots, bool isClosed = false)
{
    /// <summary>In the space of its container.</summary>
    public Vector3[] Knots = knots;

    /// <summary>The last knot leads back to the first.</summary>
    public bool IsClosed = isClosed;

    /// <summary>The pieces between knots.</summary>
    public int SpanCount => Knots.Length < 2 ? 0 : IsClosed ? Knots.Length : Knots.Length - 1;

    /// <summary>The point on the piece from the second to the third of four points, at 0 to 1.</summary>
    public static Vector3 CatmullRom(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) =>
        0.5f * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * (t * t) + (3 * p1 - p0 - 3 * p2 + p3) * (t * t * t));

    /// <summary>The point on a piece, at 0 to 1.</summary>
    public Vector3 PointAt(int span, float t) => CatmullRom(Knot(span - 1), Knot(span), Knot(span + 1), Knot(span + 2), t);

    Vector3 Knot(int index) => Knots[IsClosed ? (index + Knots.Length) % Knots.Length : Math.Clamp(index, 0, Knots.Length - 1)];
}
