using System.Diagnostics.CodeAnalysis;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.ResourcesManagement;

namespace Dova.Customization;

/// <summary>How closely a piece follows the shape of the body that wears it.</summary>
public enum WardrobeItemFit { Default, Regular, Slim }

/// <summary>One piece that can be worn.</summary>
public abstract class WardrobeSingleItemConfig(WardrobeItemType type) : WardrobeItemConfig(type)
{
    /// <summary>What lies beneath it is not drawn.</summary>
    public bool HideSocketCoverParts;

    /// <summary>Comes with a suite: the locker room doesn't list it.</summary>
    public bool HideIfSuiteItem;

    public ResourceReference<SceneObject> resourceReference = new();

    /// <summary>The hair that fits under it; none leaves the hair as it is.</summary>
    public HairType? HairType;

    public WardrobeItemFit Fit;
    public BodySpecificWardrobeItemData[]? BodySpecificResourceOverride;

    public bool TryGetBodySpecificResourceOverride(CharacterBodyItemConfig? body, [NotNullWhen(true)] out BodySpecificWardrobeItemData? data)
    {
        data = null;
        foreach (var entry in BodySpecificResourceOverride ?? [])
            data ??= entry.IsBodyMatched(body) ? entry : null;
        return data != null;
    }

    public Task<SceneObject?> LoadPrefab(bool async) => resourceReference.Load(async);

    public async Task<Material?> LoadMaterial(bool async) =>
        (await LoadPrefab(async))?.GetComponentInChildren<Renderer>(includeInactive: true)?.Materials.FirstOrDefault();

    public async Task<Mesh?> LoadMesh(bool async) =>
        (await LoadPrefab(async))?.GetComponentInChildren<SkinnedMeshRenderer>(includeInactive: true)?.Mesh;
}

/// <summary>A piece as it is made for one body.</summary>
public sealed class BodySpecificWardrobeItemData
{
    public CharacterBodyItemConfig targetBody = null!;
    public ResourceReference<SceneObject> resourceReference = new();

    public bool IsBodyMatched(CharacterBodyItemConfig? body) => targetBody == body;

    public Task<SceneObject?> LoadPrefab(bool async) => resourceReference.Load(async);
}

public sealed class ShoesItemConfig() : WardrobeSingleItemConfig(WardrobeItemType.Shoes);

public sealed class BottomItemConfig() : WardrobeSingleItemConfig(WardrobeItemType.Bottom);

public sealed class TopItemConfig() : WardrobeSingleItemConfig(WardrobeItemType.Top);

public sealed class HeadItemConfig() : WardrobeSingleItemConfig(WardrobeItemType.Head);

public sealed class FaceMaskItemConfig() : WardrobeSingleItemConfig(WardrobeItemType.FaceMask);

public sealed class FaceDetailItemConfig() : WardrobeSingleItemConfig(WardrobeItemType.FaceDetail);
