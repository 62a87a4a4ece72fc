using Dova.Inventory;
using Vell;

namespace Dova.UI.ItemsWidgets;

/// <summary>A counter of one kind of item.</summary>
public class ItemWidgetViewModel(ItemViewModel item) : ViewModel
{
    public IObservableVariable<int> Quantity { get; } = item.Quantity;

    public IObservableEvent SpendFailed { get; } = item.SpendFailed;
}
