namespace Dova.Engine.Modelling;

/// <summary>Boxes, balls and turned parts.</summary>
public static class Solids
{
    /// <summary>
    /// A box with rounded edges. One narrow strip between the face normals already shades as round (24 vertices, 44 triangles);
    /// arc steps round the outline as well, for things seen close.
    /// </summary>
    public static Model Box(this Model model, Vector3 centre, Vector3 size, float bevel = 0, Paint? paint = null, int arcSteps = 0)
    {
        bevel = Math.Min(bevel, Math.Min(size.X, Math.Min(size.Y, size.Z)) * 0.45f);
        return bevel > 0 && arcSteps > 0
            ? model.AddRoundBox(centre, size / 2 - new Vector3(bevel), bevel, paint, arcSteps)
            : model.AddCutBox(centre, size / 2, bevel, paint);
    }

    /// <summary>A ball or egg with the given radii.</summary>
    public static Model Ball(this Model model, Vector3 centre, Vector3 radii, int detail = 16, Paint? paint = null)
    {
        using (model.At(Matrix4x4.CreateScale(radii) * Matrix4x4.CreateTranslation(centre)))
            return model.Loft(Footprint.Round(detail), Profile.HalfCircle(1, detail / 2), paint);
    }

    /// <summary>Stands upright on its foot; open below.</summary>
    public static Model Cylinder(this Model model, Vector3 foot, float radius, float height, int sides = 12, float bevel = 0,
        Paint? paint = null)
    {
        using (model.At(foot))
            return model.Loft(Footprint.Round(sides),
                Profile.Bevelled(bevel, new(radius, 0), new(radius, height), new(0, height)), paint);
    }

    /// <summary>
    /// Turns a profile of (distance along the axis, radius) pairs around the x axis. Edges sharper than the crease stay hard.
    /// </summary>
    public static Model Lathe(this Model model, int segments, float creaseDegrees, params ReadOnlySpan<Vector2> profile)
    {
        var turned = new Model();
        for (var segment = 0; segment <= segments; segment++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (segment % segments) / segments);
            foreach (var point in profile)
                turned.AddVertex(new Vector3(point.X, point.Y * cos, point.Y * sin), Vector3.UnitX);
        }
        for (var segment = 0; segment < segments; segment++)
            for (var i = 0; i < profile.Length - 1; i++)
            {
                var here = segment * profile.Length + i;
                var there = here + profile.Length;
                if (profile[i].Y > 1e-5f)
                    turned.Indices.AddRange([here, there, here + 1]);
                if (profile[i + 1].Y > 1e-5f)
                    turned.Indices.AddRange([here + 1, there, there + 1]);
            }
        return model.Add(turned.WithNormals(creaseDegrees));
    }

    /// <summary>A disc with bevelled rims, centred on the origin, its axis along x.</summary>
    public static Model Disc(this Model model, float radius, float thickness, float bevel, int segments = 20)
    {
        var half = thickness / 2;
        return model.Lathe(segments, 50, new(-half, 0), new(-half, radius - bevel), new(bevel - half, radius),
            new(half - bevel, radius), new(half, radius - bevel), new(half, 0));
    }

    static Model AddCutBox(this Model model, Vector3 centre, Vector3 half, float bevel, Paint? paint)
    {
        var first = model.Vertices.Count;
        for (var corner = 0; corner < 8; corner++)
        {
            var sign = new Vector3((corner & 1) * 2 - 1, (corner & 2) - 1, (corner >> 2) * 2 - 1);
            for (var axis = 0; axis < 3; axis++)
            {
                var normal = Vector3.Zero;
                normal[axis] = sign[axis];
                var inset = new Vector3(bevel);
                inset[axis] = 0;
                model.AddVertex(centre + sign * (half - inset), normal, paint);
            }
        }

        int At(int corner, int axis) => first + corner * 3 + axis;

        for (var axis = 0; axis < 3; axis++)
        {
            var (u, v) = (1 << (axis + 1) % 3, 1 << (axis + 2) % 3);
            for (var side = 0; side < 2; side++)
            {
                var corner = side << axis;
                model.Quad(At(corner, axis), At(corner | u, axis), At(corner | u | v, axis), At(corner | v, axis));
            }
            for (var edge = 0; edge < 4 && bevel > 0; edge++)
            {
                var start = (edge & 1) * u + (edge >> 1) * v;
                var end = start | 1 << axis;
                var (oneFace, otherFace) = ((axis + 1) % 3, (axis + 2) % 3);
                model.Quad(At(start, oneFace), At(end, oneFace), At(end, otherFace), At(start, otherFace));
            }
        }
        for (var corner = 0; corner < 8 && bevel > 0; corner++)
            model.Triangle(At(corner, 0), At(corner, 1), At(corner, 2));
        return model;
    }

    static Model AddRoundBox(this Model model, Vector3 centre, Vector3 core, float radius, Paint? paint, int arcSteps)
    {
        Span<Vector3> axes = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
        var perSide = 2 * (arcSteps + 1);
        for (var face = 0; face < 6; face++)
        {
            var (outward, u, v) = (axes[face % 3] * (face < 3 ? 1 : -1), axes[(face + 1) % 3], axes[(face + 2) % 3]);
            var first = model.Vertices.Count;
            for (var i = 0; i < perSide; i++)
                for (var j = 0; j < perSide; j++)
                {
                    var (slopeU, sideU) = Slope(i, arcSteps);
                    var (slopeV, sideV) = Slope(j, arcSteps);
                    var normal = Vector3.Normalize(outward + u * slopeU + v * slopeV);
                    model.AddVertex(centre + (outward + u * sideU + v * sideV) * core + normal * radius, normal, paint);
                }
            for (var i = 0; i < perSide - 1; i++)
                model.ConnectRows(first + i * perSide, first + (i + 1) * perSide, perSide);
        }
        return model;
    }

    static (float Slope, float Side) Slope(int index, int arcSteps)
    {
        var low = index <= arcSteps;
        var angle = (low ? index - arcSteps : index - arcSteps - 1) * MathF.PI / 4 / arcSteps;
        return (MathF.Tan(angle), low ? -1 : 1);
    }
}
