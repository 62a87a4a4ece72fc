using Dova.Engine;
using Vell.Pooling;

namespace Vell;

/// <summary>
/// Shows a collection of view models as child views in its order. An element that stays keeps its view. View models may change the
/// collection as they come and go, so each step has done its own part before it hands over or takes one away.
/// </summary>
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
    CollectionBinding<IViewModel> elements = null!;

    /// <summary>The view of each element, index for index; null for an element that got none.</summary>
    public IReadOnlyList<ViewModelComponent?> Items => currentItems;

    SceneObject Container => itemsContainer ?? Owner;

    protected override void RegisterBindings() =>
        elements = RegisterCollection<IViewModel>(collection)
            .OnReset(OnCollectionReset)
            .OnItemAdded(OnCollectionItemAdded)
            .OnItemMoved(OnCollectionItemMoved)
            .OnItemRemoved(OnCollectionItemRemoved)
            .OnItemReplaced(OnCollectionItemReplaced)
            .GetBinding();

    protected virtual void OnCollectionReset()
    {
        using var leaving = PooledList<ViewModelComponent?>.Get();
        leaving.AddRange(currentItems);
        currentItems.Clear();
        for (var i = leaving.Count - 1; i >= 0; i--)
            itemPicker.DisposeItem(i, leaving[i]);
    }

    protected virtual void OnCollectionItemAdded(int index, IViewModel value)
    {
        var item = itemPicker.SpawnItem(index, value, Container);
        currentItems.Insert(index, item);
        Place(index, item);
        item?.ViewModel = value;
    }

    protected virtual void OnCollectionItemMoved(int oldIndex, int newIndex, IViewModel value)
    {
        var item = currentItems[oldIndex];
        currentItems.RemoveAt(oldIndex);
        currentItems.Insert(newIndex, item);
        Place(newIndex, item);
    }

    protected virtual void OnCollectionItemRemoved(int index, IViewModel value)
    {
        var item = currentItems[index];
        currentItems.RemoveAt(index);
        itemPicker.DisposeItem(index, item);
    }

    protected virtual void OnCollectionItemReplaced(int index, IViewModel oldValue, IViewModel newValue)
    {
        var current = currentItems[index];
        var item = itemPicker.ReplaceItem(index, oldValue, newValue, current, Container);
        currentItems[index] = item;
        Place(index, item);
        if (item != current)
            itemPicker.DisposeItem(index, current);
        // The old view may have gone with a change that took the new element away again.
        var now = item == null ? -1 : currentItems.IndexOf(item);
        if (now >= 0 && elements.Property[now] == newValue)
            item!.ViewModel = newValue;
    }

    void Place(int index, ViewModelComponent? item) => item?.Owner.SiblingIndex = index + startSiblingIndex;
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
