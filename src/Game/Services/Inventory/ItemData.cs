/*
 * Holds the observable quantity of one item kind. Add and Spend cut the result to the range from 0
 * to int.MaxValue, while TrySpend changes nothing and raises SpendFailed when there is too little.
 */
using Vell;

namespace Dova.Inventory;

/// <summary>How much the player has of one kind. Changes go through <see cref="InventoryStorage"/>, which reports them.</summary>
public sealed class ItemData(ItemType type, ItemConfig config)
{
    public ItemType Type => type;

    public ItemConfig Config => config;

    public ObservableVariable<int> Quantity { get; } = new(config.InitialQuantity);

    public ObservableEvent SpendFailed { get; } = new();

    public bool Has(int value) => Quantity.Value >= value;

    public void Add(int value) => SetWithinRange((long)Quantity.Value + value);

    public void Spend(int value) => SetWithinRange((long)Quantity.Value - value);

    public bool TrySpend(int value)
    {
        if (!Has(value))
        {
            SpendFailed.Raise();
            return false;
        }
        Spend(value);
        return true;
    }

    /// <summary>
    /// Callers compute in long, so int.MaxValue plus 1 stays at int.MaxValue instead of wrapping,
    /// and 5 minus 8 gives 0.
    /// </summary>
    void SetWithinRange(long quantity) => Quantity.Value = (int)Math.Clamp(quantity, 0, int.MaxValue);
}
