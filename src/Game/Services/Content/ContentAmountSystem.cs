using Dova.Engine;
using Dova.Inventory;

namespace Dova.GameContent;

/// <summary>Describes an amount that depends on the state of the game.</summary>
[NamedInJson]
public interface IContentAmount;

public interface IContentAmountProvider
{
    bool TryProvide(IContentAmount? content, out int amount);
}

/// <summary>Says how much a reward is worth at this moment.</summary>
public sealed class ContentAmountSystem(IReadOnlyList<IContentAmountProvider> providers)
{
    public int GetAmount(IContentAmount? content)
    {
        foreach (var provider in providers)
            if (provider.TryProvide(content, out var amount))
                return amount;
        return 0;
    }

    /// <summary>Of a fixed or a variable item; 0 for any other content.</summary>
    public int AmountOf(IGameContent? content) => content switch
    {
        InventoryItemContent item => item.Amount,
        VariableInventoryItemContent item => GetAmount(item.ContentAmount),
        _ => 0,
    };

    /// <summary>What the contents add to the inventory at this moment.</summary>
    public IEnumerable<ItemValue> ItemsOf(IEnumerable<IGameContent?> contents) =>
        contents.OfType<BaseInventoryItemContent>().Select(item => new ItemValue(item.Type, AmountOf(item)));

    /// <summary>The same contents, but with each currency only once.</summary>
    public IEnumerable<IGameContent> AddUp(IEnumerable<IGameContent> contents) =>
        contents.GroupBy(content => content is BaseInventoryItemContent item ? item.Type : (object)content)
            .SelectMany(alike => alike.Key is ItemType item && alike.Skip(1).Any()
                ? [new InventoryItemContent(item, alike.Sum(AmountOf))] : alike.AsEnumerable());

    public int GetTotalAmount(IEnumerable<IGameContent?>? items, ItemType itemType) =>
        items?.OfType<BaseInventoryItemContent>().Where(item => item.Type == itemType).Sum(AmountOf) ?? 0;
}
