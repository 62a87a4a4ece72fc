/*
 * Fits the base manager to the wardrobe by giving it the catalogue's items, their data objects and
 * their place in the save.
 */
using Dova.Persistence;

namespace Dova.Customization;

/// <summary>Which clothes, suites and bodies the player owns.</summary>
public sealed class WardrobeCustomizationDataManager : BaseCustomizationDataManager<WardrobeItemData, WardrobeItemConfig>
{
    public WardrobeCustomizationDataManager(CustomizationConfig config)
    {
        // Copied once, since All builds a new sequence at each read. WardrobeItemConfigs is still
        // null while Init runs.
        WardrobeItemConfig[] configs = [.. config.All];
        Init(configs);
        WardrobeItemConfigs = configs;
    }

    public IReadOnlyCollection<WardrobeItemConfig> WardrobeItemConfigs { get; }

    public override void Load(SaveData saveData) => Load(saveData.Customization.OwnedWardrobe);

    public override void Save(ref SaveData saveData) => Save(ref saveData.Customization.OwnedWardrobe);

    protected override WardrobeItemData CreateItem(WardrobeItemConfig config) => new(config);
}
