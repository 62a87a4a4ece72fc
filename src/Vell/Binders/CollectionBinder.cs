using Dova.Engine;

namespace Vell;

/// <summary>Shows a collection of view models as child views in its order. An element that stays keeps its view.</summary>
public class CollectionBinder : ViewSpawningBinder
{
    /// <summary>The view models to show.</summary>
    public BindingInfo collection = BindingInfo.Collection<IViewModel>();

    /// <summary>The parent of the views; the binder's own object when left out.</summary>
    public SceneObject? itemsContainer;

    /// <summary>The place of the first view among the container's children.</summary>
    public int startSiblingIndex;

    /// <summary>Makes and disposes the views; must be set.</summary>
    public ItemPicker itemPicker = null!;

    readonly List<ViewModelComponent?> currentItems = [];

    /// <summary>The view of each element, index for index; null for an element that got none.</summary>
    public IReadOnlyList<ViewModelComponent?> Items => currentItems;

    SceneObject Container => itemsContainer ?? Owner;

    protected override void RegisterBindings() =>
        RegisterCollection<IViewModel>(collection)
            .OnReset(OnCollectionReset)
            .OnItemAdded(OnCollectionItemAdded)
            .OnItemMoved(OnCollectionItemMoved)
            .OnItemRemoved(OnCollectionItemRemoved)
            .OnItemReplaced(OnCollectionItemReplaced);

    protected virtual void OnCollectionReset()
    {
        for (var i = currentItems.Count - 1; i >= 0; i--)
            Remove(i);
    }

    protected virtual void OnCollectionItemAdded(int index, IViewModel value)
    {
        var item = itemPicker.SpawnItem(index, value, Container);
        currentItems.Insert(index, item);
        Show(index, item, value);
    }

    protected virtual void OnCollectionItemMoved(int oldIndex, int newIndex, IViewModel value)
    {
        var item = currentItems[oldIndex];
        currentItems.RemoveAt(oldIndex);
        currentItems.Insert(newIndex, item);
        if (item != null)
            item.Owner.SiblingIndex = newIndex + startSiblingIndex;
    }

    protected virtual void OnCollectionItemRemoved(int index, IViewModel value) => Remove(index);

    protected virtual void OnCollectionItemReplaced(int index, IViewModel oldValue, IViewModel newValue)
    {
        var current = currentItems[index];
        var item = itemPicker.ReplaceItem(index, oldValue, newValue, current, Container);
        currentItems[index] = item;
        if (item != current)
            itemPicker.DisposeItem(index, current);
        Show(index, item, newValue);
    }

    void Show(int index, ViewModelComponent? item, IViewModel value)
    {
        if (item == null)
            return;
        item.Owner.SiblingIndex = index + startSiblingIndex;
        item.ViewModel = value;
    }

    void Remove(int index)
    {
        var item = currentItems[index];
        currentItems.RemoveAt(index);
        itemPicker.DisposeItem(index, item);
    }
}

/// <summary>A collection binder that uses the picker on its own object.</summary>
[Companion(typeof(CollectionItemViewModelComponentPicker))]
public sealed class TemplateCollectionBinder : CollectionBinder
{
    protected override void OnCreate()
    {
        itemPicker = GetComponent<CollectionItemViewModelComponentPicker>()!;
        base.OnCreate();
    }
}
