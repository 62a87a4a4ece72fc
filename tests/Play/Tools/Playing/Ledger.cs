using Dova.Inventory;

namespace Dova.Play.Playing;

/// <summary>All that the player has gained and spent, over all starts of the game.</summary>
sealed class Ledger
{
    readonly Dictionary<(ItemType Item, string? Source), int> sums = [];

    /// <summary>What the player had when the book was opened counts as a gain.</summary>
    public Ledger(InventoryStorage inventory)
    {
        foreach (var item in Enum.GetValues<ItemType>())
            sums[(item, "start")] = inventory.QuantityOf(item);
        Follow(inventory);
    }

    /// <summary>Each start of the game has a new inventory.</summary>
    public void Follow(InventoryStorage inventory) =>
        inventory.ItemQuantityChanged += (item, _, delta, source) => sums[(item, source)] = Sum(item, source) + delta;

    public int Sum(ItemType item, string? source) => sums.GetValueOrDefault((item, source));

    public int Balance(ItemType item) => sums.Where(entry => entry.Key.Item == item).Sum(entry => entry.Value);

    public string Describe(ItemType item) =>
        string.Join(", ", sums.Where(entry => entry.Key.Item == item && entry.Value != 0).Select(entry => $"{entry.Value:+0;-0} {entry.Key.Source}"));
}
