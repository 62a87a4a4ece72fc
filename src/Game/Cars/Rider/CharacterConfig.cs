using Dova.Customization;
using Dova.Engine;

namespace Dova.CharacterMeta;

/// <summary>The bodies that the player can have, what each wears at first, and what stands for "nothing" in each slot.</summary>
[NeedsItsFile]
public sealed class CharacterConfig : Asset
{
    public CharacterBodyItemConfig DefaultBody = null!;
    [NotEmpty] public CharacterBodyItemConfig[] AllBodies = [];

    /// <summary>One for each body.</summary>
    [NotEmpty] public WardrobePack[] DefaultPacks = [];

    public WardrobePack FallbackPack = null!;
    public WardrobeSingleItemConfig EmptyShoes = null!;
    public WardrobeSingleItemConfig EmptyBottom = null!;
    public WardrobeSingleItemConfig EmptyTop = null!;
    public WardrobeSingleItemConfig EmptyHead = null!;
    public WardrobeSingleItemConfig EmptyFaceMask = null!;
    public WardrobeSingleItemConfig EmptyFaceDetail = null!;
    public SuiteItemConfig EmptySuite = null!;

    public WardrobeSingleItemConfig GetItemByBody(CharacterBodyItemConfig bodyItemConfig, WardrobeItemType itemType) =>
        (Array.Find(DefaultPacks, pack => pack.TargetBody == bodyItemConfig) ?? FallbackPack)[itemType];
}
