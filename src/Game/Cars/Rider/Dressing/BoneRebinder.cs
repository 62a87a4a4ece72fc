using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.CharacterMeta;

/// <summary>Binds one garment to a body's skeleton by the names of the bones, outside any socket.</summary>
public sealed class BoneRebinder : Component
{
    public SkinnedMeshRenderer? clothesRenderer, characterRenderer;

    /// <summary>Of several with one name the first counts.</summary>
    public static Dictionary<string, Transform> ByName(Transform root, bool includeInactive)
    {
        var bones = new Dictionary<string, Transform>();
        Add(root.Owner);
        return bones;

        void Add(SceneObject bone)
        {
            bones.TryAdd(bone.Name, bone.Transform);
            foreach (var child in bone.Children.Where(child => includeInactive || child.ActiveSelf))
                Add(child);
        }
    }

    /// <summary>A bone that the skeleton lacks becomes its root.</summary>
    public static void Rebind(SkinnedMeshRenderer clothes, Transform root, Dictionary<string, Transform> bones, bool warns)
    {
        clothes.RootBone = root;
        clothes.Bones = Array.ConvertAll(clothes.Bones, old =>
        {
            if (old == null)
                return null;
            if (!bones.TryGetValue(old.Owner.Name, out var bone) && warns)
                Log.Warning($"Bone '{old.Owner.Name}' not found in character rig.", clothes);
            return bone ?? root;
        });
    }

    public void RebindBones() => RebindClothesBones(clothesRenderer);

    /// <summary>Also fits the garment's bounds to the present pose.</summary>
    public void RebindClothesBones(SkinnedMeshRenderer? clothes)
    {
        if (clothes == null || characterRenderer == null)
        {
            Log.Error("Clothes or character renderer is not assigned!", this);
            return;
        }
        var root = characterRenderer.RootBone ?? characterRenderer.Transform;
        Rebind(clothes, root, ByName(root, includeInactive: true), warns: false);
        using var posed = new Mesh();
        clothes.Bake(posed);
        if (posed.Vertices.Length > 0)
            clothes.LocalBounds =
                Bounds.Around([.. posed.Vertices.Select(point => root.InverseTransformPoint(clothes.Transform.TransformPoint(point)))]);
    }
}
