/*
 * Makes closed outlines as point arrays, whose last point joins the first, and prepares them for
 * building solid shapes. Some makers pass their result through CounterClockwise, because Inset and
 * Triangulate tell inside from outside by the direction of travel. Inset keeps the number and
 * order of the points, so indices from Triangulate on an inset outline also fit the outer one.
 * Triangulate cuts off one corner at a time, chosen by FindEar.
 */
namespace Dova.Engine.Modelling;

/// <summary>Closed flat shapes, counter-clockwise.</summary>
public static class Outline
{
    /// <summary>An arrow head pointing up.</summary>
    public static Vector2[] Chevron(float width, float height, float thickness) =>
    [
        new(width / 2, -height / 2), new(width / 2, thickness - height / 2), new(0, height / 2),
        new(-width / 2, thickness - height / 2), new(-width / 2, -height / 2), new(0, height / 2 - thickness)
    ];

    /// <summary>A flash of lightning, a little higher than the size.</summary>
    public static Vector2[] Bolt(float size) => CounterClockwise(Scaled(size,
        new(0.14f, 0.56f), new(-0.36f, -0.10f), new(-0.06f, -0.10f), new(-0.16f, -0.56f), new(0.36f, 0.14f), new(0.05f, 0.14f)));

    /// <summary>The radii of its tips and its notches; one tip points up.</summary>
    public static Vector2[] Star(float outer, float inner, int points = 5)
    {
        var outline = new Vector2[points * 2];
        for (var i = 0; i < outline.Length; i++)
        {
            // Even steps are tips and odd ones notches. Step 0 points straight up, and the negated
            // sine makes the points run counter-clockwise.
            var (sin, cos) = MathF.SinCos(MathF.PI * i / points);
            outline[i] = new Vector2(-sin, cos) * (i % 2 == 0 ? outer : inner);
        }
        return outline;
    }

    /// <summary>Regular, with the radius reaching to its corners.</summary>
    public static Vector2[] Polygon(float radius, int sides)
    {
        var outline = new Vector2[sides];
        for (var i = 0; i < sides; i++)
        {
            // The half step puts the middle of an edge, not a corner, on the +x axis: four sides
            // start at 45 degrees and give an upright square.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / sides);
            outline[i] = new Vector2(cos, sin) * radius;
        }
        return outline;
    }

    /// <summary>Rounds every corner; less than the radius where an edge is too short for it.</summary>
    public static Vector2[] Rounded(float radius, int arcSteps, params Vector2[] corners)
    {
        var result = new List<Vector2>();
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = corners[i];
            var toPrevious = corners[(i + corners.Length - 1) % corners.Length] - corner;
            var toNext = corners[(i + 1) % corners.Length] - corner;
            // Neighbouring corners share an edge, so each may use at most 45% of it and their
            // curves can't overlap. With a radius of 1 on edges of length 1, the reach is 0.45.
            var reach = MathF.Min(radius, 0.45f * MathF.Min(toPrevious.Length(), toNext.Length()));
            var start = corner + Vector2.Normalize(toPrevious) * reach;
            var end = corner + Vector2.Normalize(toNext) * reach;
            for (var step = 0; step <= arcSteps; step++)
            {
                // A quadratic curve pulled towards the corner, not a true circular arc. It gives
                // arcSteps + 1 points a corner and needs at least one step, as t divides by their
                // number.
                var t = step / (float)arcSteps;
                result.Add(Vector2.Lerp(Vector2.Lerp(start, corner, t), Vector2.Lerp(corner, end, t), t));
            }
        }
        return CounterClockwise([.. result]);
    }

    /// <summary>A smooth closed curve through the given points.</summary>
    public static Vector2[] Curved(int steps, params Vector2[] points)
    {
        // Two points are repeated before and three after, so the curve has its real neighbours at
        // the seam. Skip drops the lead-in and Take keeps a single round, which relies on Through
        // giving the same number of steps for each span. At least three points are needed.
        Vector2[] around = [.. points[^2..], .. points, .. points[..3]];
        return CounterClockwise([.. Curve.Through(steps, around).Skip(2 * steps).Take(points.Length * steps)]);
    }

    /// <summary>Completes the right half of a shape, listed from the middle outwards and back, with its mirror image.</summary>
    public static Vector2[] Mirrored(params Vector2[] rightHalf) =>
        [.. rightHalf, .. rightHalf.Reverse().Where(p => p.X > 0).Select(p => p with { X = -p.X })];

    /// <summary>The outline itself, or a reversed copy.</summary>
    public static Vector2[] CounterClockwise(Vector2[] outline)
    {
        // Sums to twice the signed area: the unit square listed counter-clockwise gives 2,
        // clockwise -2.
        var area = 0f;
        for (var i = 0; i < outline.Length; i++)
            area += Cross(outline[i], outline[(i + 1) % outline.Length]);
        return area < 0 ? [.. outline.Reverse()] : outline;
    }

    /// <summary>Moves every edge inwards by the distance.</summary>
    public static Vector2[] Inset(Vector2[] outline, float distance)
    {
        var result = new Vector2[outline.Length];
        for (var i = 0; i < outline.Length; i++)
        {
            var incoming = Vector2.Normalize(outline[i] - outline[(i + outline.Length - 1) % outline.Length]);
            var outgoing = Vector2.Normalize(outline[(i + 1) % outline.Length] - outline[i]);
            var bisector = Vector2.Normalize(incoming + outgoing);
            // The left of the direction of travel, which is the inside only for a
            // counter-clockwise outline.
            var inward = new Vector2(-bisector.Y, bisector.X);
            // The cosine of half the turn. At a right angle it is 0.71, so the corner moves 1.41
            // times the distance and both edges move by exactly the distance. The floor of 0.35
            // keeps sharp spikes from shooting further than about 2.9 times.
            var stretch = MathF.Max(0.35f, Vector2.Dot(bisector, outgoing));
            result[i] = outline[i] + inward * distance / stretch;
        }
        return result;
    }

    /// <summary>Indices into the outline, which may be concave but must not cross itself.</summary>
    public static List<(int A, int B, int C)> Triangulate(Vector2[] outline)
    {
        var triangles = new List<(int, int, int)>();
        // Holds original indices, so the triangles still refer to the outline after corners are
        // removed. Each round removes one: five corners give three triangles.
        var left = Enumerable.Range(0, outline.Length).ToList();
        while (left.Count > 3)
        {
            var ear = FindEar(outline, left);
            triangles.Add((left[(ear + left.Count - 1) % left.Count], left[ear], left[(ear + 1) % left.Count]));
            left.RemoveAt(ear);
        }
        triangles.Add((left[0], left[1], left[2]));
        return triangles;
    }

    /// <summary>
    /// Picks the convex corner whose triangle contains no other remaining point and is the least
    /// sliver-like: an equilateral one scores 0.29, a thin one nearly 0. If none qualifies it gives
    /// 0, so Triangulate still removes a corner and ends.
    /// </summary>
    static int FindEar(Vector2[] outline, List<int> left)
    {
        var best = 0;
        var bestShape = float.MinValue;
        for (var i = 0; i < left.Count; i++)
        {
            var a = outline[left[(i + left.Count - 1) % left.Count]];
            var b = outline[left[i]];
            var c = outline[left[(i + 1) % left.Count]];
            var area = Cross(b - a, c - b);
            if (area <= 1e-12f || left.Any(index => IsInside(outline[index], a, b, c)))
                continue;
            var shape = area / (Vector2.DistanceSquared(a, b) + Vector2.DistanceSquared(b, c) + Vector2.DistanceSquared(a, c));
            if (shape <= bestShape)
                continue;
            bestShape = shape;
            best = i;
        }
        return best;
    }

    /// <summary>
    /// Compares corners by position, so points that coincide with one do not block the ear. Points
    /// on an edge count as inside. The triangle must be counter-clockwise, which FindEar's area
    /// test ensures beforehand.
    /// </summary>
    static bool IsInside(Vector2 p, Vector2 a, Vector2 b, Vector2 c) =>
        p != a && p != b && p != c && Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0;

    /// <summary>
    /// Positive when b lies to the left of a.
    /// </summary>
    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    static Vector2[] Scaled(float size, params Vector2[] points) => [.. points.Select(p => p * size)];
}
