namespace Dova.Customization;

/// <summary>What a suite does with the slot of one of its pieces.</summary>
public enum SuiteItemEquipType
{
    /// <summary>Fills it, but another piece may take its place.</summary>
    Optional,

    /// <summary>Fills it; another piece takes the suite off.</summary>
    Required,

    /// <summary>Keeps it empty; another piece takes the suite off.</summary>
    Forbidden,
}

/// <summary>An item made of other items.</summary>
public abstract class WardrobeCombinedItemConfig(WardrobeItemType type) : WardrobeItemConfig(type);

/// <summary>A whole outfit. Slots that it doesn't list are free.</summary>
public sealed class SuiteItemConfig() : WardrobeCombinedItemConfig(WardrobeItemType.Suite)
{
    public SuiteItemData[]? Items;
}

public sealed class SuiteItemData
{
    public WardrobeSingleItemConfig ItemConfig = null!;
    public SuiteItemEquipType EquipType;
}
