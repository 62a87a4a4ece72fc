/*
 * Swaps the garment a rider wears and ties each new copy to his skeleton. Put clears the old copy,
 * and Fill then instantiates the template, notes its meshes and rebinds its renderers to the bones
 * of the same names. Derived sockets join in through the virtual methods called around each step.
 * Wear is the cheaper way in, as it skips a request that changes nothing.
 */
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.CharacterMeta;

/// <summary>Holds a copy of one piece, bound to the rider's skeleton.</summary>
public abstract class CharacterItemSocket : Component
{
    public Transform rootBone = null!;

    /// <summary>
    /// Runs parallel to originalMeshes, so the two must be filled and emptied together.
    /// </summary>
    protected SkinnedMeshRenderer[] cachedRenderers = [];
    protected bool isCovered;
    protected WardrobeItemFit preferredFit;

    SceneObject? template, inSocket;
    Dictionary<string, Transform>? bones;
    Mesh?[] originalMeshes = [];

    /// <summary>After every <see cref="Put"/>.</summary>
    public event Action? Changed;

    /// <summary>Empties the socket, and fills it when there is a template.</summary>
    public void Put(SceneObject? item, bool cover, WardrobeItemFit fit)
    {
        (template, isCovered, preferredFit) = (item, cover, fit);
        BeforeSocketClear();
        // Has to come before the copy is destroyed, since it still reads the meshes from its
        // renderers.
        DestroyRuntimeMeshes();
        inSocket?.Destroy();
        inSocket = null;
        AfterSocketClear();
        if (item != null)
            Fill(item);
        Changed?.Invoke();
    }

    /// <summary>Like <see cref="Put"/>, unless that is what it holds. Bindings repeat themselves whenever a rider is switched on.</summary>
    public void Wear(SceneObject? item, bool cover, WardrobeItemFit fit)
    {
        if (item != template || cover != isCovered || fit != preferredFit)
            Put(item, cover, fit);
    }

    protected virtual void BeforeSocketClear() { }

    protected virtual void AfterSocketClear() { }

    protected virtual void BeforeInstantiate() { }

    protected virtual void AfterInstantiate() { }

    /// <summary>
    /// The lookup is built once and kept for later garments, without inactive bones. An override
    /// that leaves out the base call leaves it null, and nothing gets rebound.
    /// </summary>
    protected virtual void BeforeBoneRebinding() =>
        bones ??= rootBone == null ? null : BoneRebinder.ByName(rootBone, includeInactive: false);

    protected virtual void AfterBoneRebinding() { }

    protected override void OnDestroy() => DestroyRuntimeMeshes();

    void Fill(SceneObject item)
    {
        BeforeInstantiate();
        inSocket = Templates.Instantiate(item, Owner);
        cachedRenderers = [.. inSocket.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true)];
        // Noted before AfterInstantiate, so that a mesh swapped in there or later is recognised as
        // a replacement.
        originalMeshes = Array.ConvertAll(cachedRenderers, renderer => renderer.Mesh);
        AfterInstantiate();
        BeforeBoneRebinding();
        // The old bones go only with the last renderer, because the earlier ones may still need
        // their names for the lookup.
        foreach (var renderer in cachedRenderers)
            RebindBones(renderer, isDestroyOldBones: renderer == cachedRenderers[^1]);
        AfterBoneRebinding();
    }

    void RebindBones(SkinnedMeshRenderer clothesRenderer, bool isDestroyOldBones)
    {
        if (bones == null)
        {
            Log.Error("Clothes or bones source is not assigned!", this);
            return;
        }
        // Read first, because Rebind overwrites it.
        var oldRoot = clothesRenderer.RootBone;
        BoneRebinder.Rebind(clothesRenderer, rootBone, bones, warns: true);
        if (isDestroyOldBones)
            oldRoot?.Owner.Parent?.Destroy();
    }

    /// <summary>
    /// Disposes of a mesh only if it differs from the one its renderer came with. Emptying both
    /// arrays makes a second call harmless.
    /// </summary>
    void DestroyRuntimeMeshes()
    {
        foreach (var (renderer, original) in cachedRenderers.Zip(originalMeshes))
            if (renderer.Mesh != original)
                renderer.Mesh?.Dispose();
        (cachedRenderers, originalMeshes) = ([], []);
    }
}
