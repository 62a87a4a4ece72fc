/*
 * Holds the quantity of each item type and reports changes. Spending goes through Add with a
 * negative value, so one event tells of gains and losses alike.
 */
using Vell;

namespace Dova.Inventory;

/// <summary>What the player owns. Nothing gives him anything yet, so nothing is saved.</summary>
public sealed class InventoryStorage
{
    readonly Dictionary<ItemType, ObservableVariable<int>> quantities =
        Enum.GetValues<ItemType>().ToDictionary(item => item, _ => new ObservableVariable<int>(0));

    public delegate void ItemQuantityChangedDelegate(ItemType item, int quantityBefore, int delta, string? source);

    public event ItemQuantityChangedDelegate? ItemQuantityChanged;

    public IReadOnlyObservableVariable<int> QuantityOf(ItemType item) => quantities[item];

    public bool Has(ItemValue itemValue) => quantities[itemValue.Item].Value >= itemValue.Value;

    public void Add(ItemType item, int value, string? source)
    {
        var before = quantities[item].Value;
        // Written before the event, so listeners that read the storage see the new quantity.
        quantities[item].Value = before + value;
        ItemQuantityChanged?.Invoke(item, before, value, source);
    }

    public bool TrySpend(ItemValue itemValue, string? source)
    {
        // With 50 owned, a price of 80 changes nothing and raises no event; with 100, it leaves 20
        // and reports a delta of -80.
        if (!Has(itemValue))
            return false;
        Add(itemValue.Item, -itemValue.Value, source);
        return true;
    }
}
