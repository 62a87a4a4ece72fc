using Dova.Engine;
using Dova.Engine.Canvas2D;

namespace Dova.Inventory;

/// <summary>The kinds of items that exist. One that isn't listed can be neither had nor spent.</summary>
[NeedsItsFile]
public sealed class InventoryConfig : Asset
{
    public Dictionary<ItemType, ItemConfig> Items = [];
}

public struct ItemConfig
{
    public Sprite? DefaultIcon;
    public int InitialQuantity;

    /// <summary>How much one flying icon stands for.</summary>
    public int QuantityPerFlowItem;
    public int MaxFlowItems;
}
