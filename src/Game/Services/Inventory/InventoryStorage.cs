using Dova.Persistence;
using Vell;

namespace Dova.Inventory;

/// <summary>What the player owns.</summary>
public sealed class InventoryStorage : ISavable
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
        quantities[item].Value = before + value;
        ItemQuantityChanged?.Invoke(item, before, value, source);
    }

    public bool TrySpend(ItemValue itemValue, string? source)
    {
        if (!Has(itemValue))
            return false;
        Add(itemValue.Item, -itemValue.Value, source);
        return true;
    }

    public void Load(SaveData saveData)
    {
        foreach (var (item, quantity) in quantities)
            quantity.Value = saveData.Inventory.Items?.GetValueOrDefault((byte)item) ?? 0;
    }

    /// <summary>Only what he has, so that a kind that he never had can begin with a gift.</summary>
    public void Save(ref SaveData saveData) => saveData.Inventory.Items =
        quantities.Where(entry => entry.Value.Value != 0).ToDictionary(entry => (byte)entry.Key, entry => entry.Value.Value);
}
