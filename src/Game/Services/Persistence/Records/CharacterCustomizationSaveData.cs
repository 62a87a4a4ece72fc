using Dova.Customization;

namespace Dova.CharacterMeta;

/// <summary>Ids of items by slot, for each body by its id.</summary>
public struct CharacterCustomizationSaveData
{
    public Dictionary<string, Dictionary<WardrobeItemType, string>>? EquippedItems;
}
