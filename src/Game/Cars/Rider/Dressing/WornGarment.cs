using Dova.Art.Riders;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Rendering;

namespace Dova.CharacterMeta;

/// <summary>A garment or a part of the body on a rider. Its renderers only hold its meshes: <see cref="OutfitMesh"/> draws them.</summary>
public sealed class WornGarment : Component
{
    static readonly Dictionary<Garment, Mesh[]> Loaded = [];

    /// <summary>One for each level of detail.</summary>
    public SkinnedMeshRenderer[] levels = [];

    /// <summary>Names the piece and the garment: riders whose looks are all the same share their meshes.</summary>
    public string look = "";

    public Colourway colours;
    public Material? material;

    public static WornGarment Add(SceneObject parent, Garment garment, Colourway colours, Transform[] bones)
    {
        if (!Loaded.TryGetValue(garment, out var meshes))
            Loaded.Add(garment, meshes = new GarmentMesh(garment).LoadForNow());
        var holder = new SceneObject(garment.Name, parent);
        var levels = Array.ConvertAll(meshes, mesh => holder.AddComponent<SkinnedMeshRenderer>(renderer =>
            (renderer.Mesh, renderer.Bones, renderer.RootBone, renderer.Materials, renderer.Enabled) =
                (mesh, bones, bones[0], [null], false)));
        return holder.AddComponent<WornGarment>(worn =>
            (worn.levels, worn.colours, worn.look) = (levels, colours, $"{parent.Name}/{garment.Name}"));
    }
}
