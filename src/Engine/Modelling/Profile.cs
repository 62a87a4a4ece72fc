namespace Dova.Engine.Modelling;

/// <summary>A point of a section, with the direction in which its surface faces.</summary>
public readonly record struct ProfilePoint(Vector2 Position, Vector2 Normal);

/// <summary>
/// Sections that lofts carry around a footprint and sweeps along a path. Points run bottom to top on the outside: upwards faces right.
/// </summary>
public static class Profile
{
    /// <summary>Cuts every corner; the cut blends the two face normals, so one narrow strip looks rounded.</summary>
    public static ProfilePoint[] Bevelled(float bevel, params ReadOnlySpan<Vector2> corners)
    {
        var rows = new List<ProfilePoint>();
        for (var i = 0; i + 1 < corners.Length; i++)
        {
            var (from, to) = (corners[i], corners[i + 1]);
            var length = Vector2.Distance(from, to);
            var along = (to - from) / length;
            var normal = new Vector2(along.Y, -along.X);
            var cut = Math.Min(bevel, length * 0.45f);
            rows.Add(new(i == 0 ? from : from + along * cut, normal));
            rows.Add(new(i == corners.Length - 2 ? to : to - along * cut, normal));
        }
        return [.. rows];
    }

    /// <summary>Without creases: each normal is shared by the faces on both sides.</summary>
    public static ProfilePoint[] Smooth(params ReadOnlySpan<Vector2> points)
    {
        var rows = new ProfilePoint[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var along = Vector2.Normalize(points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]);
            rows[i] = new(points[i], new Vector2(along.Y, -along.X));
        }
        return rows;
    }

    /// <summary>A level strip seen from above, divided so that baked light can vary across it.</summary>
    public static ProfilePoint[] Floor(float left, float right, float height, int divisions = 1) =>
        [.. Enumerable.Range(0, divisions + 1)
            .Select(i => new ProfilePoint(new(float.Lerp(right, left, i / (float)divisions), height), Vector2.UnitY))];

    /// <summary>The same section on the other side of x = 0.</summary>
    public static ProfilePoint[] Mirrored(ProfilePoint[] profile) =>
        [.. profile.Reverse().Select(point => new ProfilePoint(point.Position * new Vector2(-1, 1), point.Normal * new Vector2(-1, 1)))];

    /// <summary>Closed: the first point comes again at the end.</summary>
    public static ProfilePoint[] Circle(float radius, int sides)
    {
        var rows = new ProfilePoint[sides + 1];
        for (var i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            rows[i] = new(new Vector2(cos, sin) * radius, new Vector2(cos, sin));
        }
        return rows;
    }

    /// <summary>The outer half of a circle, bottom to top.</summary>
    public static ProfilePoint[] HalfCircle(float radius, int steps)
    {
        var rows = new ProfilePoint[steps + 1];
        for (var i = 0; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / steps);
            rows[i] = new(new Vector2(sin, -cos) * radius, new Vector2(sin, -cos));
        }
        return rows;
    }
}
