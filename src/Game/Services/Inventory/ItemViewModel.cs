using Dova.Engine.Canvas2D;
using Vell;

namespace Dova.Inventory;

/// <summary>One kind of item on the screen. What it shows lags behind the truth while a reward is still on its way to the counter.</summary>
public sealed class ItemViewModel : ViewModel, IDisposable
{
    public ItemViewModel(ItemData? itemData)
    {
        Data = itemData;
        SpendFailed = itemData?.SpendFailed ?? new ObservableEvent();
        Icon = itemData?.Config.DefaultIcon is { } icon ? new ObservableVariable<Sprite>(icon) : new ObservableVariable<Sprite>();
        if (itemData != null)
            itemData.Quantity.Changed += OnQuantityChanged;
        PullQuantity();
    }

    public ItemData? Data { get; }

    public ObservableVariable<int> Quantity { get; } = new(0);

    public IReadOnlyObservableVariable<Sprite> Icon { get; }

    public IObservableEvent SpendFailed { get; }

    public void PullQuantity()
    {
        if (Data != null)
            Quantity.Value = Data.Quantity.Value;
    }

    public void Dispose()
    {
        if (Data != null)
            Data.Quantity.Changed -= OnQuantityChanged;
    }

    void OnQuantityChanged(int quantity) => PullQuantity();
}

/// <summary>All who show a kind of item share its view model, and so show the same number.</summary>
public sealed class ItemViewModelFactory(InventoryStorage inventory) : IDisposable
{
    readonly Dictionary<ItemType, ItemViewModel> cache = [];

    public ItemViewModel Create(ItemType itemType)
    {
        if (!cache.TryGetValue(itemType, out var model))
            cache.Add(itemType, model = new ItemViewModel(inventory.GetItemData(itemType)));
        return model;
    }

    public void Dispose()
    {
        foreach (var model in cache.Values)
            model.Dispose();
    }
}
