using System.Diagnostics.CodeAnalysis;
using Dova.Persistence;

namespace Dova.Inventory;

/// <summary>What the player owns in counted amounts. Every change is reported with its source, the reason for it.</summary>
public sealed class InventoryStorage(InventoryConfig config) : ISavable
{
    readonly Dictionary<object, ItemValue[]> owed = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<byte, ItemData> items = config.Items.ToDictionary(item => (byte)item.Key, item => new ItemData(item.Key, item.Value));

    public delegate void ItemQuantityChangedDelegate(ItemType item, int quantityBefore, int delta, string? source);

    public event ItemQuantityChangedDelegate? ItemQuantityChanged;

    public bool TryGetItemData(ItemType type, [NotNullWhen(true)] out ItemData? itemData) => items.TryGetValue((byte)type, out itemData);

    public ItemData? GetItemData(ItemType type) => items.GetValueOrDefault((byte)type);

    public int QuantityOf(ItemType item) => GetItemData(item)?.Quantity.Value ?? 0;

    public bool Has(ItemValue itemValue) => Has(itemValue.Item, itemValue.Value);

    public bool Has(ItemType item, int value) => TryGetItemData(item, out var data) && data.Has(value);

    public void Add(ItemType item, int value, string? source)
    {
        if (!TryGetItemData(item, out var data))
            return;
        var before = data.Quantity.Value;
        data.Add(value);
        Report(data, before, source);
    }

    /// <summary>Never fails: it takes what is there.</summary>
    public void Spend(ItemType item, int value, string? source)
    {
        if (!TryGetItemData(item, out var data))
            return;
        var before = data.Quantity.Value;
        data.Spend(value);
        Report(data, before, source);
    }

    public bool TrySpend(ItemValue itemValue, string? source) => TrySpend(itemValue.Item, itemValue.Value, source);

    public bool TrySpend(ItemType item, int value, string? source) => TrySpend(GetItemData(item), value, source);

    public bool TrySpend(ItemData? itemData, int value, string? source)
    {
        if (itemData == null)
            return false;
        var before = itemData.Quantity.Value;
        if (!itemData.TrySpend(value))
            return false;
        Report(itemData, before, source);
        return true;
    }

    public void Set(ItemType item, int value, string? source)
    {
        if (value != QuantityOf(item))
            Add(item, Math.Max(value, 0) - QuantityOf(item), source);
    }

    /// <summary>
    /// Sets what the player is to have if the game ends now, such as the pay for a race whose results he is still looking at: a save
    /// counts it as his already. It is replaced by the debtor's next call, and settled by one without items.
    /// </summary>
    public void Owe(object debtor, params IEnumerable<ItemValue> items)
    {
        if (items.ToArray() is [_, ..] due)
            owed[debtor] = due;
        else
            owed.Remove(debtor);
    }

    public void Load(SaveData saveData)
    {
        owed.Clear();
        foreach (var (kind, quantity) in saveData.Inventory.Items ?? [])
            if (items.TryGetValue(kind, out var data))
                data.Quantity.Value = Math.Max(quantity, 0);
    }

    public void Save(ref SaveData saveData)
    {
        var saved = items.ToDictionary(item => item.Key, item => item.Value.Quantity.Value);
        foreach (var (item, value) in owed.Values.SelectMany(due => due))
            if (saved.TryGetValue((byte)item, out var quantity))
                saved[(byte)item] = (int)Math.Min((long)quantity + value, int.MaxValue);
        saveData.Inventory.Items = saved;
    }

    void Report(ItemData data, int before, string? source) =>
        ItemQuantityChanged?.Invoke(data.Type, before, data.Quantity.Value - before, source);
}
