using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.CharacterMeta;

/// <summary>Fits clothes, which are made for the base body, to this rider's. It holds one prepared mesh at a time.</summary>
public sealed class WardrobeMorpher : Component
{
    public float morphWeight = 1;

    readonly List<SkinnedMeshRenderer> waitingRenderers = [];
    MorphData? morphData;
    (Mesh Copy, Mesh Cloth, Mesh BaseBody)? prepared;
    WardrobeItemFit lastPreferredFit;

    /// <summary>Also fits what has been waiting for it. What is worn already stays as it is.</summary>
    public void Init(MorphData morphData)
    {
        this.morphData = morphData;
        foreach (var renderer in waitingRenderers)
        {
            PrepareMorph(renderer);
            ApplyMorph();
        }
        waitingRenderers.Clear();
    }

    /// <summary>Gives the renderer a mesh of its own, which is the caller's to dispose of.</summary>
    public void PrepareMorph(SkinnedMeshRenderer targetRenderer)
    {
        prepared = null;
        if (morphData == null)
            waitingRenderers.Add(targetRenderer);
        else if (morphData.SourceMesh is { } baseBody && targetRenderer.OrNull()?.Mesh is { } cloth)
            prepared = (targetRenderer.Mesh = Mesh.Later($"{cloth.Name}_RuntimeMorph", cloth.BindPoses, () => cloth), cloth, baseBody);
    }

    public void ApplyMorph() => ApplyMorph(lastPreferredFit);

    /// <summary>A fit that the body has no file for is the default one.</summary>
    public void ApplyMorph(WardrobeItemFit preferredFit)
    {
        lastPreferredFit = preferredFit;
        var weight = morphWeight;
        if (prepared is var (copy, cloth, baseBody)
            && (morphData!.Deltas.TryGetValue(preferredFit, out var deltas)
                || morphData.Deltas.TryGetValue(WardrobeItemFit.Default, out deltas)))
            copy.MakeLater(() => TiedMesh.Morph(cloth, baseBody, deltas, weight));
    }

    protected override void OnDestroy() => prepared?.Copy.Dispose();
}
