namespace Dova.Inventory;

/// <summary>By the number of the item's type.</summary>
public struct InventorySaveData
{
    public Dictionary<byte, int>? Items;
}
