/*
 * Builds a plate from two inset faces, a sloping bevel round each and a straight wall between
 * them. Plate relies on the inset outline matching the outer one index for index, and on
 * Model.Triangle to turn each triangle towards its normals, so one triangulation serves both
 * faces. AddRim and CornerNormal supply the vertices of bevels and wall.
 */
namespace Dova.Engine.Modelling;

/// <summary>Flat cut shapes.</summary>
public static class Plates
{
    /// <summary>Corners of the outline that turn less than this are part of a curve.</summary>
    const float SmoothCosine = 0.77f;

    /// <summary>A flat shape of any outline in the xy plane, given thickness along z and bevelled rims.</summary>
    public static Model Plate(this Model model, Vector2[] outline, float thickness, float bevel, Paint? paint = null)
    {
        var shape = Outline.CounterClockwise(outline);
        var inner = Outline.Inset(shape, bevel);
        var triangles = Outline.Triangulate(inner);
        var half = thickness / 2;
        // A thickness of 0.1 with a bevel of 0.02 puts the faces at 0.05 and the rims at 0.03
        // either side of the middle.
        var edge = MathF.Max(half - bevel, 0);
        for (var side = -1; side <= 1; side += 2)
        {
            var face = model.Vertices.Count;
            foreach (var point in inner)
                model.AddVertex(new(point, side * half), new Vector3(0, 0, side), paint, point);
            foreach (var (a, b, c) in triangles)
                model.Triangle(face + a, face + b, face + c);
            // Without a bevel the face already reaches the wall, so no slope is needed.
            if (bevel <= 0)
                continue;
            // Edge i starts at rim + i * 2 and ends one further. The slope reuses the face's
            // vertices, so its shading blends from the face's normal to the sideways one.
            var rim = AddRim(model, shape, side * edge, paint);
            for (var i = 0; i < shape.Length; i++)
                model.Quad(face + i, face + (i + 1) % shape.Length, rim + i * 2 + 1, rim + i * 2);
        }
        var back = AddRim(model, shape, -edge, paint);
        var front = AddRim(model, shape, edge, paint);
        for (var i = 0; i < shape.Length; i++)
            model.Quad(back + i * 2, back + i * 2 + 1, front + i * 2 + 1, front + i * 2);
        return model;
    }

    /// <summary>Two vertices an edge, so that sharp corners stay sharp.</summary>
    static int AddRim(Model model, Vector2[] outline, float z, Paint? paint)
    {
        var first = model.Vertices.Count;
        for (var i = 0; i < outline.Length; i++)
        {
            var next = (i + 1) % outline.Length;
            model.AddVertex(new(outline[i], z), CornerNormal(outline, i, i), paint, outline[i]);
            model.AddVertex(new(outline[next], z), CornerNormal(outline, next, i), paint, outline[next]);
        }
        return first;
    }

    /// <summary>
    /// At gentle turns both edges get the same averaged normal; at sharp ones each keeps its own. A
    /// regular twelve-sided outline turns 30 degrees (cosine 0.87) and looks round, an eight-sided
    /// one 45 degrees (0.71) and keeps its edges.
    /// </summary>
    static Vector3 CornerNormal(Vector2[] outline, int corner, int edge)
    {
        var incoming = Outward(outline, (corner + outline.Length - 1) % outline.Length);
        var outgoing = Outward(outline, corner);
        var normal = Vector2.Dot(incoming, outgoing) > SmoothCosine ? Vector2.Normalize(incoming + outgoing) : Outward(outline, edge);
        return new Vector3(normal, 0);
    }

    /// <summary>
    /// The right of the direction of travel, outside only because Plate made the outline
    /// counter-clockwise.
    /// </summary>
    static Vector2 Outward(Vector2[] outline, int edge)
    {
        var along = Vector2.Normalize(outline[(edge + 1) % outline.Length] - outline[edge]);
        return new Vector2(along.Y, -along.X);
    }
}
