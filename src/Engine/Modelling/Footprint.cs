namespace Dova.Engine.Modelling;

/// <summary>A closed convex outline on the ground: points (x, z) with the direction in which a loft pushes them.</summary>
public sealed class Footprint(params (Vector2 Position, Vector2 Normal)[] points)
{
    public IReadOnlyList<(Vector2 Position, Vector2 Normal)> Points { get; } = points;

    /// <summary>With a radius of 0 the profile alone says how wide the loft is.</summary>
    public static Footprint Round(int sides, float radius = 0)
    {
        var points = new (Vector2, Vector2)[sides];
        for (var i = 0; i < sides; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            points[i] = (new Vector2(cos, sin) * radius, new Vector2(cos, sin));
        }
        return new Footprint(points);
    }

    /// <summary>Around the origin, the width along x and the depth along z; the radius rounds its corners.</summary>
    public static Footprint Rectangle(float width, float depth, float radius, int cornerSteps = 1)
    {
        var core = new Vector2(width / 2 - radius, depth / 2 - radius);
        return Rounded([new(core.X, core.Y), new(-core.X, core.Y), new(-core.X, -core.Y), new(core.X, -core.Y)], radius, cornerSteps);
    }

    /// <summary>Grows a counter-clockwise convex core polygon by the radius.</summary>
    public static Footprint Rounded(ReadOnlySpan<Vector2> core, float radius, int cornerSteps = 1)
    {
        var points = new List<(Vector2, Vector2)>();
        for (var i = 0; i < core.Length; i++)
        {
            var incoming = Outward(core[(i + core.Length - 1) % core.Length], core[i]);
            var outgoing = Outward(core[i], core[(i + 1) % core.Length]);
            for (var step = 0; step <= cornerSteps; step++)
            {
                var normal = Vector2.Normalize(Vector2.Lerp(incoming, outgoing, step / (float)cornerSteps));
                points.Add((core[i] + normal * radius, normal));
            }
        }
        return new Footprint([.. points]);
    }

    static Vector2 Outward(Vector2 from, Vector2 to)
    {
        var along = Vector2.Normalize(to - from);
        return new Vector2(along.Y, -along.X);
    }
}
