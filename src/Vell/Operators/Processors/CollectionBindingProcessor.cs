/*
 * Mirrors a bound collection into an output collection, change by change. CollectionRelay owns
 * both ends and turns the input's five notifications into abstract methods;
 * CollectionBindingProcessor answers them by repeating each change at the same index, with items
 * run through ProcessValue. Since positions are never searched for, both collections must see the
 * same changes in the same order.
 */
using Dova.Engine;

namespace Vell;

/// <summary>A collection as input and one as output. Unbinding arrives as a reset.</summary>
public abstract class CollectionRelay<TFrom, TTo> : BindingProcessor
{
    protected readonly ObservableCollection<TTo> processedCollection = [];
    protected readonly CollectionBinding<TFrom> collectionBinding;

    protected CollectionRelay(BindingInfo bindingInfo, Component viewModel)
    {
        ViewModel = new OperatorCollectionViewModel<TTo>(processedCollection);
        collectionBinding = new CollectionBinding<TFrom>(bindingInfo, viewModel);
        var input = collectionBinding.Property;
        // Subscribed once for the processor's lifetime; Bind and Unbind only switch the binding,
        // so handlers don't pile up over repeated enabling.
        input.Reset += OnBoundCollectionReset;
        input.ItemAdded += OnBoundCollectionItemAdded;
        input.ItemReplaced += OnBoundCollectionItemReplaced;
        input.ItemRemoved += OnBoundCollectionItemRemoved;
        input.ItemMoved += OnBoundCollectionItemMoved;
    }

    private protected override IBinding Input => collectionBinding;

    protected abstract void OnBoundCollectionReset();

    protected abstract void OnBoundCollectionItemAdded(int index, TFrom value);

    protected abstract void OnBoundCollectionItemReplaced(int index, TFrom oldValue, TFrom newValue);

    protected abstract void OnBoundCollectionItemRemoved(int index, TFrom value);

    protected abstract void OnBoundCollectionItemMoved(int oldIndex, int newIndex, TFrom value);
}

/// <summary>Shows a collection with every item transformed, in step with the input. Empty while unbound.</summary>
public abstract class CollectionBindingProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component viewModel)
    : CollectionRelay<TFrom, TTo>(bindingInfo, viewModel)
{
    /// <summary>For a new item the old value is the default.</summary>
    protected abstract TTo ProcessValue(TFrom newValue, TFrom oldValue, bool isNewItem);

    /// <summary>
    /// Only empties the output; items show again once they are reported as added.
    /// </summary>
    protected override void OnBoundCollectionReset() => processedCollection.Clear();

    protected override void OnBoundCollectionItemAdded(int index, TFrom value) =>
        processedCollection.Insert(index, ProcessValue(value, default!, true));

    /// <summary>
    /// The old input value goes along, so that a derived class can tell what changed. Replacing 2
    /// by 5 at index 1 calls ProcessValue(5, 2, false) and stores the result at index 1.
    /// </summary>
    protected override void OnBoundCollectionItemReplaced(int index, TFrom oldValue, TFrom newValue) =>
        processedCollection[index] = ProcessValue(newValue, oldValue, false);

    protected override void OnBoundCollectionItemRemoved(int index, TFrom value) => processedCollection.RemoveAt(index);

    /// <summary>
    /// Moves the item already made, without a call to ProcessValue, so the output keeps the same
    /// instance.
    /// </summary>
    protected override void OnBoundCollectionItemMoved(int oldIndex, int newIndex, TFrom value) =>
        processedCollection.Move(oldIndex, newIndex);
}
