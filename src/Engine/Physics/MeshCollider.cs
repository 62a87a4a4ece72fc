using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>
/// The triangles of a mesh, touched from their outside, or the convex hull around it. Bodies that forces move need the hull.
/// After a change of the mesh call <see cref="Collider.Refresh"/>.
/// </summary>
public sealed class MeshCollider : Collider, ISolidMesh
{
    /// <summary>More corners than this are thinned out: each costs time in every contact.</summary>
    const int MostHullPoints = 64;

    /// <summary>Without one nothing is touched.</summary>
    public Mesh? Mesh;

    /// <summary>Takes the hull instead of the triangles.</summary>
    public bool IsConvex;

    /// <summary>A road that is switched off for a while comes back without its neighbourhoods being worked out again.</summary>
    (Mesh Source, int Version, Vector3 Scale, Pose Place, TriangleMesh Triangles)? lastBuilt;

    Mesh? IMeshHolder.Mesh
    {
        get => Mesh;
        set => Mesh = value;
    }

    private protected override RigidBodyShape[] Build(Vector3 scale, in Pose place)
    {
        if (Mesh is not { Vertices.Length: > 2 } || Mesh.TriangleCount == 0)
            return [];
        return IsConvex ? [new ConvexPart(this, BuildHull(scale), Vector3.Zero)] : BuildTriangles(scale, place);
    }

    private protected override bool IsBuilt =>
        !IsConvex && lastBuilt is { } built && built.Source == Mesh && built.Version == Mesh.Version;

    RigidBodyShape BuildHull(Vector3 scale)
    {
        var points = new JVector[Mesh!.Vertices.Length];
        for (var i = 0; i < points.Length; i++)
            points[i] = Mesh.Vertices[i] * scale;
        try
        {
            return new PointCloudShape(points.Length > MostHullPoints ? [.. ShapeHelper.SampleHull(points, 2)] : points);
        }
        catch (InvalidOperationException)
        {
            // Flat meshes have no hull; a thin box does for them.
            var bounds = Bounds.Around(Mesh.Vertices);
            var size = Vector3.Max(Vector3.Abs(bounds.Size * scale), new Vector3(0.01f));
            return new TransformedShape(new BoxShape(size.X, size.Y, size.Z), (JVector)(bounds.Center * scale));
        }
    }

    MeshPart[] BuildTriangles(Vector3 scale, in Pose place)
    {
        if (lastBuilt is not { } built || built.Source != Mesh || built.Version != Mesh.Version || built.Scale != scale || built.Place != place)
            lastBuilt = built = (Mesh!, Mesh!.Version, scale, place, Join(scale, place));
        var parts = new MeshPart[built.Triangles.Indices.Length];
        for (var i = 0; i < parts.Length; i++)
            parts[i] = new MeshPart(this, built.Triangles, i);
        return parts;
    }

    TriangleMesh Join(Vector3 scale, in Pose place)
    {
        var vertices = new JVector[Mesh!.Vertices.Length];
        for (var i = 0; i < vertices.Length; i++)
            vertices[i] = place.Position + Vector3.Transform(Mesh.Vertices[i] * scale, place.Rotation);
        var corners = new int[Mesh.TriangleCount * 3];
        var isMirrored = scale.X * scale.Y * scale.Z < 0;
        var count = 0;
        foreach (var triangles in Mesh.Submeshes)
            for (var i = 0; i + 2 < triangles.Length; i += 3)
            {
                corners[count++] = triangles[i];
                corners[count++] = triangles[isMirrored ? i + 2 : i + 1];
                corners[count++] = triangles[isMirrored ? i + 1 : i + 2];
            }
        return new TriangleMesh(vertices, corners, ignoreDegenerated: true);
    }
}
