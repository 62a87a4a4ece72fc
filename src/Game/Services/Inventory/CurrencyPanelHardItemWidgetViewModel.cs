using Dova.Inventory;
using Vell;

namespace Dova.UI;

/// <summary>The counter of the player's gems.</summary>
public sealed class CurrencyPanelHardItemWidgetViewModel(InventoryStorage inventory) : ViewModel
{
    public IReadOnlyObservableVariable<int> Quantity { get; } = inventory.GetItemData(ItemType.HardCurrency)!.Quantity;
}
