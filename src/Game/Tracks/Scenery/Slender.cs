using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>
/// Trunks, poles and rings. Coarse forms lose what is thin, and then a palm's crown or a flag would hang in the air: of these parts they
/// keep the sides apart.
/// </summary>
static class Slender
{
    /// <summary>As many as have numbers.</summary>
    const int Kinds = 63;

    /// <summary>The corners of a tetrahedron: a tube has three or four of them around it, wherever it leads.</summary>
    static readonly Vector3[] Sides = [new(1, 1, 1), new(1, -1, -1), new(-1, 1, -1), new(-1, -1, 1)];

    public static Model LastingTube(this Model model, IReadOnlyList<Vector3> path, Func<float, float> radius, int sides, Paint paint) =>
        model.AddLasting(new Model().Tube(path, radius, sides, paint: paint), path, radius(0));

    /// <summary>A moulding that leads along frames.</summary>
    public static Model LastingSweep(this Model model, Frame[] frames, ProfilePoint[] profile, Paint paint)
    {
        var middle = profile.Aggregate(Vector2.Zero, (sum, point) => sum + point.Position) / profile.Length;
        return model.AddLasting(new Model().Sweep(frames, profile, paint), [.. frames.Select(frame => frame.Point(middle.X, middle.Y))],
            Vector2.Distance(profile[0].Position, middle));
    }

    /// <summary>An upright box.</summary>
    public static Model LastingPost(this Model model, Vector3 centre, Vector3 size, float bevel, Paint paint)
    {
        var half = Vector3.UnitY * size.Y / 2;
        return model.AddLasting(new Model().Box(centre, size, bevel, paint), [centre - half, centre + half], size.X / 2);
    }

    /// <summary>A flat one; the first two corners are its lower end.</summary>
    public static Model LastingStrip(this Model model, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal, Paint paint) =>
        model.Add(new Model().Quad(a, b, c, d, normal, paint).Each((ref v) => Mark(ref v, (int)v.Uv.X)));

    /// <summary>Paint on the road: a flat shape that faces up, with y leading ahead. All its corners stay apart.</summary>
    public static Model LastingPaint(this Model model, Vector2[] outline, Paint paint)
    {
        var shape = new Model();
        foreach (var point in outline)
            shape.AddVertex(new Vector3(point.X, 0, point.Y), Vector3.UnitY, paint, new Vector2(shape.Vertices.Count, 0));
        foreach (var (a, b, c) in Outline.Triangulate(outline))
            shape.Triangle(a, b, c);
        return model.Add(shape.Each((ref v) => Mark(ref v, (int)v.Uv.X)));
    }

    /// <summary>An upright arrow or the like. The corners of its outline stay apart; front and back of each may meet.</summary>
    /// <param name="kind">Another one for each of the plates that stand side by side, or they become one.</param>
    public static Model LastingPlate(this Model model, Vector2[] outline, float thickness, float bevel, Paint paint, int kind = 0) =>
        model.Add(new Model().Plate(outline, thickness, bevel, paint).Each((ref v) =>
        {
            var corner = new Vector2(v.Position.X, v.Position.Y);
            Mark(ref v, kind * outline.Length + Array.IndexOf(outline, outline.MinBy(point => Vector2.DistanceSquared(point, corner))));
        }));

    /// <summary>What has to stay apart in coarse forms, as if it moved apart; empty where nothing is marked.</summary>
    public static BoneWeight[] SidesOf(Mesh mesh) => Array.Exists(mesh.Uv, uv => uv.X < 0)
        ? Array.ConvertAll(mesh.Uv, uv => BoneWeights.Rigid(uv.X < 0 ? (int)-uv.X : 0)) : [];

    static Model AddLasting(this Model model, Model part, IReadOnlyList<Vector3> path, float radius)
    {
        // Two parts side by side are of different thickness, and must not become one.
        var kind = (int)(radius * 100) % Kinds;
        return model.Add(part.Each((ref v) =>
        {
            var corner = v.Position;
            var outward = corner - path.MinBy(point => Vector3.DistanceSquared(point, corner));
            Mark(ref v, kind * Sides.Length + Array.IndexOf(Sides, Sides.MaxBy(side => Vector3.Dot(side, outward))));
        }));
    }

    /// <summary>Plain scenery has no other use for texture coordinates.</summary>
    static void Mark(ref Vertex vertex, int side) => vertex.Uv = new Vector2(-1 - side, 0);
}
