using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>One triangle of a mesh collider. Edge 0 lies opposite its first corner, and so on.</summary>
sealed class MeshPart(Collider collider, TriangleMesh mesh, int index) : TriangleShape(mesh, index)
{
    /// <summary>Neighbours overlap by this share of an edge, so that no ray slips through between them.</summary>
    const float Overlap = 1e-4f;

    public readonly Collider Collider = collider;

    /// <summary>For edges where the mesh ends and another one goes on: the direction in which that one looks, in the world.</summary>
    Vector3[]? seams;

    public Vector3 Facing => JVector.Transform(Mesh.Indices[Index].Normal, RigidBody.Data.Orientation);

    /// <summary>The corners of an edge in the world, in the triangle's own turn.</summary>
    public (Vector3 From, Vector3 To) GetEdge(int edge)
    {
        GetWorldVertices(out var a, out var b, out var c);
        return edge switch
        {
            0 => (b, c),
            1 => (c, a),
            _ => (a, b),
        };
    }

    public bool IsOpen(int edge) => NeighbourAt(edge) < 0;

    public void SetFacingBeyond(int edge, Vector3 facing) => (seams ??= new Vector3[3])[edge] = facing;

    /// <summary>Where the surface beyond the edge looks; zero where it ends.</summary>
    public Vector3 GetFacingBeyond(int edge)
    {
        var neighbour = NeighbourAt(edge);
        return neighbour < 0 ? seams?[edge] ?? default : JVector.Transform(Mesh.Indices[neighbour].Normal, RigidBody.Data.Orientation);
    }

    /// <summary>Hit from its outside only.</summary>
    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        normal = default;
        lambda = float.MaxValue;
        ref readonly var triangle = ref Mesh.Indices[Index];
        Vector3 corner = Mesh.Vertices[triangle.IndexA];
        var ab = Mesh.Vertices[triangle.IndexB] - corner;
        var ac = Mesh.Vertices[triangle.IndexC] - corner;
        var across = Vector3.Cross(direction, ac);
        var facing = Vector3.Dot(ab, across);
        if (facing <= 0)
            return false;
        var toOrigin = (Vector3)origin - corner;
        var b = Vector3.Dot(toOrigin, across) / facing;
        if (b < -Overlap || b > 1 + Overlap)
            return false;
        var around = Vector3.Cross(toOrigin, ab);
        var c = Vector3.Dot(direction, around) / facing;
        if (c < -Overlap || b + c > 1 + Overlap)
            return false;
        var way = Vector3.Dot(ac, around) / facing;
        if (way < 0)
            return false;
        lambda = way;
        normal = triangle.Normal;
        return true;
    }

    int NeighbourAt(int edge)
    {
        ref readonly var triangle = ref Mesh.Indices[Index];
        return edge switch
        {
            0 => triangle.NeighborA,
            1 => triangle.NeighborB,
            _ => triangle.NeighborC,
        };
    }
}
