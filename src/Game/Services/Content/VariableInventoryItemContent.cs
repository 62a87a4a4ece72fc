using Dova.Engine;
using Dova.Inventory;

namespace Dova.GameContent;

/// <summary>An amount of a currency that is worked out when it is shown or granted.</summary>
public sealed class VariableInventoryItemContent : BaseInventoryItemContent
{
    [Authored] IContentAmount? contentAmount;

    public IContentAmount? ContentAmount { get => contentAmount; init => contentAmount = value; }
}

public sealed class VariableInventoryItemContentProcessor(InventoryStorage inventory, ContentAmountSystem amounts)
    : GameContentProcessor<VariableInventoryItemContent>
{
    protected override void Process(VariableInventoryItemContent content, IGameContentHandler context, string? source) =>
        inventory.Add(content.Type, amounts.GetAmount(content.ContentAmount), source);
}
