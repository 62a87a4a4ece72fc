namespace Dova.Customization;

/// <summary>By the id of the item.</summary>
public struct WardrobeSaveData
{
    public Dictionary<string, CustomizationItemSaveData>? OwnedWardrobe;
}
