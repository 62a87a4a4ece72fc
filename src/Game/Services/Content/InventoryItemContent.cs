/*
 * Describes gifts of an inventory item and grants those of a fixed amount. The item type lies in
 * the base, so fixed and variable amounts can be filtered and summed together; the processor adds
 * the amount to the storage.
 */
using Dova.Inventory;

namespace Dova.GameContent;

public abstract class BaseInventoryItemContent : IGameContent
{
    public ItemType Type;
}

/// <summary>A fixed amount of a currency or of tokens.</summary>
public sealed class InventoryItemContent : BaseInventoryItemContent
{
    public int Amount;

    public InventoryItemContent() { }

    public InventoryItemContent(ItemType itemType, int amount) => (Type, Amount) = (itemType, amount);
}

public sealed class InventoryItemContentProcessor(InventoryStorage inventory) : GameContentProcessor<InventoryItemContent>
{
    protected override void Process(InventoryItemContent content, IGameContentHandler context, string? source) =>
        inventory.Add(content.Type, content.Amount, source);
}
