using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.Art;

/// <summary>
/// The same thing with fewer and fewer triangles: for close-ups, for the player and whoever rides beside, for the field ahead, and
/// for the distance.
/// </summary>
static class DetailLevels
{
    static readonly (float Share, float SmallestPart)[] lighter = [(0.5f, 0), (0.24f, 0.02f), (0.11f, 0.06f)];

    public static Mesh[] Of(Model full, Matrix4x4[] bindPoses)
    {
        var levels = lighter.Select(level => Simplifier.Reduce(full, (int)(full.TriangleCount * level.Share), level.SmallestPart))
            .Prepend(full);
        var meshes = levels.Select(level => level.ToMesh()).ToArray();
        foreach (var mesh in meshes)
            mesh.BindPoses = bindPoses;
        return meshes;
    }
}
