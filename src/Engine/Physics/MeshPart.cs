using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>One triangle of a mesh collider. Edge 0 lies opposite its first corner, and so on.</summary>
sealed class MeshPart(Collider collider, TriangleMesh mesh, int index) : TriangleShape(mesh, index)
{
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
