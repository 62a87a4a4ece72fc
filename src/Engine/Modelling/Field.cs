namespace Dova.Engine.Modelling;

/// <summary>Signed distance to a solid: negative inside, metres outside.</summary>
public delegate float Field(Vector3 point);

/// <summary>Solids as formulas, and the ways to join, cut and shape them.</summary>
public static class Fields
{
    public static Field Ball(Vector3 centre, float radius) => p => Vector3.Distance(p, centre) - radius;

    /// <summary>The distance is exact only near the surface.</summary>
    public static Field Ellipsoid(Vector3 centre, Vector3 radii) => p =>
    {
        var scaled = (p - centre) / radii;
        var length = scaled.Length();
        var gradient = (scaled / radii).Length();
        return gradient < 1e-6f ? -MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z)) : length * (length - 1) / gradient;
    };

    /// <summary>A limb between two joints with its own thickness at either end.</summary>
    public static Field Limb(Vector3 from, Vector3 to, float fromRadius, float toRadius)
    {
        var axis = to - from;
        var lengthSquared = axis.LengthSquared();
        return p =>
        {
            var along = Math.Clamp(Vector3.Dot(p - from, axis) / lengthSquared, 0, 1);
            return Vector3.Distance(p, from + axis * along) - (fromRadius + (toRadius - fromRadius) * along);
        };
    }

    /// <summary>The size is from face to face; the rounding is the radius of its edges.</summary>
    public static Field Box(Vector3 centre, Vector3 size, float rounding)
    {
        var core = size / 2 - new Vector3(rounding);
        return p =>
        {
            var q = Vector3.Abs(p - centre) - core;
            return Vector3.Max(q, Vector3.Zero).Length() + MathF.Min(MathF.Max(q.X, MathF.Max(q.Y, q.Z)), 0) - rounding;
        };
    }

    /// <summary>A ring lying flat.</summary>
    public static Field Ring(Vector3 centre, float radius, float thickness) => p =>
    {
        var q = p - centre;
        return new Vector2(new Vector2(q.X, q.Z).Length() - radius, q.Y).Length() - thickness;
    };

    /// <summary>Everything behind a plane whose normal points out of the solid.</summary>
    public static Field HalfSpace(Vector3 point, Vector3 outward)
    {
        var normal = Vector3.Normalize(outward);
        return p => Vector3.Dot(p - point, normal);
    }

    /// <summary>A shape drawn in the side view (z forward, y up), endless along x.</summary>
    public static Field Silhouette(Vector2[] outline) => p => DistanceTo(outline, new Vector2(p.Z, p.Y));

    /// <summary>Melts the parts together where they come closer than the blend, in metres.</summary>
    public static Field Join(float blend, params Field[] parts) => p =>
    {
        var distance = parts[0](p);
        for (var i = 1; i < parts.Length; i++)
            distance = SmoothMinimum(distance, parts[i](p), blend);
        return distance;
    };

    /// <summary>Melts a part on; a blend of 0 leaves a sharp seam.</summary>
    public static Field With(this Field body, Field part, float blend) => p => SmoothMinimum(body(p), part(p), blend);

    /// <summary>Carves the tool out; the blend softens the edge of the cut.</summary>
    public static Field Without(this Field body, Field tool, float blend) => p => -SmoothMinimum(-body(p), tool(p), blend);

    /// <summary>Keeps what both solids share; the edge between them gets a round bevel.</summary>
    public static Field Within(this Field body, Field limit, float bevel) => p =>
    {
        var a = body(p);
        var b = limit(p);
        var overA = MathF.Max(a + bevel, 0);
        var overB = MathF.Max(b + bevel, 0);
        return MathF.Min(MathF.Max(a, b), -bevel) + MathF.Sqrt(overA * overA + overB * overB);
    };

    /// <summary>Keeps only a skin under the surface, for lamps, visors and badges laid onto a body.</summary>
    public static Field Hollow(this Field body, float thickness) => p =>
    {
        var distance = body(p);
        return MathF.Max(distance, -distance - thickness);
    };

    /// <summary>Thicker by so many metres all round; thinner when negative.</summary>
    public static Field Inflated(this Field body, float amount) => p => body(p) - amount;

    /// <summary>For moving and turning: a scale would falsify the distances.</summary>
    public static Field Placed(this Field body, Matrix4x4 placement)
    {
        Matrix4x4.Invert(placement, out var inverse);
        return p => body(Vector3.Transform(p, inverse));
    }

    /// <summary>Points out of the solid; measured a step to either side, and not of length 1.</summary>
    public static Vector3 Gradient(this Field body, Vector3 p, float step)
    {
        var gradient = new Vector3(
            body(p + new Vector3(step, 0, 0)) - body(p - new Vector3(step, 0, 0)),
            body(p + new Vector3(0, step, 0)) - body(p - new Vector3(0, step, 0)),
            body(p + new Vector3(0, 0, step)) - body(p - new Vector3(0, 0, step))) / (2 * step);
        return gradient.LengthSquared() > 1e-12f ? gradient : Vector3.UnitY;
    }

    /// <summary>The lesser one, rounded off where the two are closer than the blend.</summary>
    public static float SmoothMinimum(float a, float b, float blend)
    {
        if (blend <= 0)
            return MathF.Min(a, b);
        var overlap = MathF.Max(blend - MathF.Abs(a - b), 0) / blend;
        return MathF.Min(a, b) - overlap * overlap * blend / 4;
    }

    static float DistanceTo(Vector2[] outline, Vector2 p)
    {
        var nearest = float.MaxValue;
        var inside = false;
        var a = outline[^1];
        foreach (var b in outline)
        {
            var edge = b - a;
            var toPoint = p - a;
            var along = Math.Clamp(Vector2.Dot(toPoint, edge) / edge.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, (toPoint - edge * along).LengthSquared());
            if (a.Y > p.Y != b.Y > p.Y && p.X < a.X + edge.X * (p.Y - a.Y) / edge.Y)
                inside = !inside;
            a = b;
        }
        return inside ? -MathF.Sqrt(nearest) : MathF.Sqrt(nearest);
    }
}
