using Dova.Engine;

namespace Vell;

/// <summary>Mirrors a collection of a view model.</summary>
public sealed class CollectionBinding<T>(BindingInfo bindingInfo, Component viewModel) : Binding(bindingInfo, viewModel)
{
    readonly ObservableCollection<T> exposedProperty = [];
    IReadOnlyObservableCollection<T>? boundProperty;
    int revision;

    /// <summary>Always true: who refreshes from the mirror must also see that it was emptied.</summary>
    public override bool IsBound => true;

    /// <summary>What views follow: the same object for the binding's whole life, empty while unbound.</summary>
    public IReadOnlyObservableCollection<T> Property => exposedProperty;

    protected override Type GetBindingType() => typeof(IReadOnlyObservableCollection<T>);

    protected override void BindProperty(object property)
    {
        boundProperty = property as IReadOnlyObservableCollection<T> ?? Boxers.Make<IReadOnlyObservableCollection<T>>(property);
        if (boundProperty == null)
        {
            LogMismatch(property);
            return;
        }
        boundProperty.Reset += OnBoundPropertyReset;
        boundProperty.ItemAdded += OnBoundPropertyItemAdded;
        boundProperty.ItemMoved += OnBoundPropertyItemMoved;
        boundProperty.ItemRemoved += OnBoundPropertyItemRemoved;
        boundProperty.ItemReplaced += OnBoundPropertyItemReplaced;
        boundProperty.Changed += OnBoundPropertyChanged;
        OnBoundPropertyChanged();
    }

    protected override void UnbindProperty()
    {
        if (boundProperty == null)
            return;
        boundProperty.Reset -= OnBoundPropertyReset;
        boundProperty.ItemAdded -= OnBoundPropertyItemAdded;
        boundProperty.ItemMoved -= OnBoundPropertyItemMoved;
        boundProperty.ItemRemoved -= OnBoundPropertyItemRemoved;
        boundProperty.ItemReplaced -= OnBoundPropertyItemReplaced;
        boundProperty.Changed -= OnBoundPropertyChanged;
        boundProperty = null;
        revision++;
        exposedProperty.Clear();
    }

    void OnBoundPropertyReset()
    {
        if (boundProperty is { Count: 0 })
            exposedProperty.Clear();
    }

    void OnBoundPropertyItemAdded(int index, T value)
    {
        if (IsInStep(1))
            exposedProperty.Insert(index, value);
    }

    void OnBoundPropertyItemMoved(int oldIndex, int newIndex, T value)
    {
        if (IsInStep(0) && IsAt(newIndex, value) && oldIndex < exposedProperty.Count)
            exposedProperty.Move(oldIndex, newIndex);
    }

    void OnBoundPropertyItemRemoved(int index, T value)
    {
        if (IsInStep(-1))
            exposedProperty.RemoveAt(index);
    }

    void OnBoundPropertyItemReplaced(int index, T oldValue, T newValue)
    {
        if (IsInStep(0) && IsAt(index, newValue))
            exposedProperty[index] = newValue;
    }

    void OnBoundPropertyChanged()
    {
        int mine;
        do
        {
            mine = ++revision;
            exposedProperty.Set((IEnumerable<T>?)boundProperty ?? []);
        }
        // An element's new view may have changed the collection, replaced the view model or closed the whole view.
        while (revision != mine);
    }

    /// <summary>
    /// False when another subscriber has changed the collection again meanwhile: the event tells of a past state then, and the
    /// change event that ends every operation brings the mirror into line.
    /// </summary>
    bool IsInStep(int change) => boundProperty != null && exposedProperty.Count + change == boundProperty.Count;

    bool IsAt(int index, T value) =>
        index < boundProperty!.Count && EqualityComparer<T>.Default.Equals(boundProperty[index], value);
}

/// <summary>Attaches a view's handlers to its binding.</summary>
public sealed class CollectionBindingSubscriber<T>(CollectionBinding<T> binding)
{
    /// <summary>Also for each element that is there at the bind.</summary>
    public CollectionBindingSubscriber<T> OnItemAdded(CollectionAddEventHandler<T> callback)
    {
        binding.Property.ItemAdded += callback;
        return this;
    }

    /// <summary>After every addition and removal, and after a reset that removed something.</summary>
    public CollectionBindingSubscriber<T> OnCountChanged(CollectionCountChangeEventHandler callback)
    {
        binding.Property.CountChanged += callback;
        return this;
    }

    /// <summary>Not for the elements of a reset.</summary>
    public CollectionBindingSubscriber<T> OnItemRemoved(CollectionRemoveEventHandler<T> callback)
    {
        binding.Property.ItemRemoved += callback;
        return this;
    }

    /// <summary>The new index counts in the list as it is after the move.</summary>
    public CollectionBindingSubscriber<T> OnItemMoved(CollectionMoveEventHandler<T> callback)
    {
        binding.Property.ItemMoved += callback;
        return this;
    }

    /// <summary>Also when the new element equals the old one.</summary>
    public CollectionBindingSubscriber<T> OnItemReplaced(CollectionReplaceEventHandler<T> callback)
    {
        binding.Property.ItemReplaced += callback;
        return this;
    }

    /// <summary>Also at the unbind.</summary>
    public CollectionBindingSubscriber<T> OnReset(CollectionResetEventHandler callback)
    {
        binding.Property.Reset += callback;
        return this;
    }

    /// <summary>Once for the content at the bind, then after each single change.</summary>
    public CollectionBindingSubscriber<T> OnChanged(CollectionChangeEventHandler callback)
    {
        binding.Property.Changed += callback;
        return this;
    }

    /// <summary>For views that read the binding later.</summary>
    public CollectionBinding<T> GetBinding() => binding;
}
