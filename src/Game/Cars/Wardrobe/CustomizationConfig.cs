/*
 * Holds one catalogue per slot, and one of suites, and joins them in All, from which WardrobeBook
 * and WardrobeCustomizationDataManager work. The slot catalogues share WardrobeConfig<T>, which
 * ties an array of one piece class to a fixed type name. SuitesConfig stands apart because a suite
 * is a combined item, which the constraint on T excludes.
 */
using Dova.Engine;

namespace Dova.Customization;

/// <summary>The whole wardrobe.</summary>
[NeedsItsFile]
public sealed class CustomizationConfig : Asset
{
    public ShoesConfig Shoes = new();
    public BottomConfig Bottom = new();
    public TopConfig Top = new();
    public HeadConfig Head = new();
    public FaceMaskConfig FaceMask = new();
    public FaceDetailConfig FaceDetail = new();
    public SuitesConfig Suites = new();
    public CharacterBodiesConfig Bodies = new();

    /// <summary>
    /// Put together anew at each read, shoes first and bodies last. A catalogue left out here gets
    /// no icon recipes and no ownership data.
    /// </summary>
    public IEnumerable<WardrobeItemConfig> All =>
    [
        .. Shoes.Configs, .. Bottom.Configs, .. Top.Configs, .. Head.Configs, .. FaceMask.Configs, .. FaceDetail.Configs,
        .. Suites.Configs, .. Bodies.Configs,
    ];
}

/// <summary>The pieces of one slot, in the order in which they are shown.</summary>
public abstract class WardrobeConfig<T>(string type) : Asset where T : WardrobeSingleItemConfig
{
    public T[] Configs = [];

    public string Type => type;
}

public sealed class ShoesConfig() : WardrobeConfig<ShoesItemConfig>("Shoes");

public sealed class BottomConfig() : WardrobeConfig<BottomItemConfig>("Bottom");

public sealed class TopConfig() : WardrobeConfig<TopItemConfig>("Top");

public sealed class HeadConfig() : WardrobeConfig<HeadItemConfig>("Head");

public sealed class FaceMaskConfig() : WardrobeConfig<FaceMaskItemConfig>("FaceMask");

public sealed class FaceDetailConfig() : WardrobeConfig<FaceDetailItemConfig>("FaceDetail");

public sealed class CharacterBodiesConfig() : WardrobeConfig<CharacterBodyItemConfig>("Body");

public sealed class SuitesConfig : Asset
{
    public SuiteItemConfig[] Configs = [];
}
