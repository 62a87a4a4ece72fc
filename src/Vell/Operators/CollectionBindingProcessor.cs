/*
 * Keeps a second collection that holds the converted form of each input item at the same position.
 * The constructor connects one handler to each kind of change, and Bind and Unbind only pass the
 * call on to the binding, whose events then drive the handlers. Each handler repeats its change on
 * processedCollection at once, which ViewModel exposes.
 */
using Dova.Engine;

namespace Vell;

/// <summary>Shows a collection with every item transformed, in step with the input. Empty while unbound.</summary>
public abstract class CollectionBindingProcessor<TFrom, TTo> : IBindingProcessor
{
    protected readonly ObservableCollection<TTo> processedCollection = [];
    protected readonly CollectionBinding<TFrom> collectionBinding;

    protected CollectionBindingProcessor(BindingInfo bindingInfo, Component viewModel)
    {
        ViewModel = new OperatorCollectionViewModel<TTo>(processedCollection);
        collectionBinding = new CollectionBinding<TFrom>(bindingInfo, viewModel);
        var input = collectionBinding.Property;
        // Connected before Bind can be called, so changes reported while binding reach the
        // handlers too.
        input.Reset += OnBoundCollectionReset;
        input.ItemAdded += OnBoundCollectionItemAdded;
        input.ItemReplaced += OnBoundCollectionItemReplaced;
        input.ItemRemoved += OnBoundCollectionItemRemoved;
        input.ItemMoved += OnBoundCollectionItemMoved;
    }

    public IViewModel ViewModel { get; }

    public virtual void Bind() => collectionBinding.Bind();

    public virtual void Unbind() => collectionBinding.Unbind();

    /// <summary>For a new item the old value is the default.</summary>
    protected abstract TTo ProcessValue(TFrom newValue, TFrom oldValue, bool isNewItem);

    protected virtual void OnBoundCollectionReset() => processedCollection.Clear();

    /// <summary>
    /// The index needs no translation, since each input item has exactly one output: an item added
    /// at 1 between two others lands at 1 here as well.
    /// </summary>
    protected virtual void OnBoundCollectionItemAdded(int index, TFrom value) =>
        processedCollection.Insert(index, ProcessValue(value, default!, true));

    /// <summary>
    /// The event names the old value first, ProcessValue takes the new one first.
    /// </summary>
    protected virtual void OnBoundCollectionItemReplaced(int index, TFrom oldValue, TFrom newValue) =>
        processedCollection[index] = ProcessValue(newValue, oldValue, false);

    protected virtual void OnBoundCollectionItemRemoved(int index, TFrom value) => processedCollection.RemoveAt(index);

    /// <summary>
    /// Moves the converted item as it is; ProcessValue isn't called again.
    /// </summary>
    protected virtual void OnBoundCollectionItemMoved(int oldIndex, int newIndex, TFrom value) =>
        processedCollection.Move(oldIndex, newIndex);
}
