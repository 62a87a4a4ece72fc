using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;

namespace Dova.Art.Riders;

/// <summary>The figure that all garments are tied to, and that morph files describe.</summary>
public sealed record BaseBodyMesh() : MeshRecipe("riders/base-body")
{
    protected override Mesh Make() => Create();

    public static Mesh Create()
    {
        var mesh = BodyShape.Stand.Value.ToMesh();
        mesh.Tangents = Array.ConvertAll(mesh.Normals, normal => new Vector4(Occlusion.Axes(normal).Side, 1));
        return mesh;
    }
}

/// <summary>Ties points to the nearest triangle of the <see cref="BaseBodyMesh"/>.</summary>
static class BodyTies
{
    static readonly Lazy<TriangleTree> Tree = new(() => new TriangleTree(BodyShape.Stand.Value));

    /// <summary>For each point the weights of the three corners, and the triangle as a share of their number.</summary>
    public static Vector4[] Of(Vector3[] points) => Array.ConvertAll(points, point =>
    {
        var triangle = Tree.Value.Nearest(point, out var weights);
        return new Vector4(weights, (triangle + 0.5f) / BodyShape.Stand.Value.TriangleCount);
    });
}
