/*
 * Lets a reader that expects items of TExposed use a collection of TBoxed without copying it.
 * Reads go to the boxed collection and convert each item on the way out. Events that carry items
 * keep their handlers here: the accessors attach a private forwarder to the boxed collection,
 * which converts the item and calls the handlers. Events without items pass their handlers
 * straight through. Boxers creates instances by reflection, with the collection as the only
 * constructor argument.
 */
using System.Collections;

namespace Vell;

/// <summary>Shows a collection of a value type as one of object. Follows it only while it is followed itself.</summary>
public sealed class CollectionBoxer<TExposed, TBoxed>(IReadOnlyObservableCollection<TBoxed> boxedCollection)
    : IReadOnlyObservableCollection<TExposed> where TBoxed : TExposed
{
    /// <summary>
    /// Used without ever being assigned, so these are structs that change in place: readonly would
    /// make Add and Remove work on a copy. SubscriberCount finds them by their field type.
    /// </summary>
    Subscribers<CollectionAddEventHandler<TExposed>> itemAdded;
    Subscribers<CollectionRemoveEventHandler<TExposed>> itemRemoved;
    Subscribers<CollectionMoveEventHandler<TExposed>> itemMoved;
    Subscribers<CollectionReplaceEventHandler<TExposed>> itemReplaced;

    public event CollectionAddEventHandler<TExposed>? ItemAdded
    {
        add
        {
            // The result of Add decides whether the forwarder is attached, so that a further
            // handler doesn't attach it again and hear each item twice.
            if (itemAdded.Add(value))
                boxedCollection.ItemAdded += OnItemAdded;
        }
        remove
        {
            // Detaches although this creates a new delegate, because delegates with the same
            // target and method are equal.
            if (itemAdded.Remove(value))
                boxedCollection.ItemAdded -= OnItemAdded;
        }
    }

    public event CollectionCountChangeEventHandler? CountChanged
    {
        add => boxedCollection.CountChanged += value;
        remove => boxedCollection.CountChanged -= value;
    }

    public event CollectionRemoveEventHandler<TExposed>? ItemRemoved
    {
        add
        {
            if (itemRemoved.Add(value))
                boxedCollection.ItemRemoved += OnItemRemoved;
        }
        remove
        {
            if (itemRemoved.Remove(value))
                boxedCollection.ItemRemoved -= OnItemRemoved;
        }
    }

    public event CollectionMoveEventHandler<TExposed>? ItemMoved
    {
        add
        {
            if (itemMoved.Add(value))
                boxedCollection.ItemMoved += OnItemMoved;
        }
        remove
        {
            if (itemMoved.Remove(value))
                boxedCollection.ItemMoved -= OnItemMoved;
        }
    }

    public event CollectionReplaceEventHandler<TExposed>? ItemReplaced
    {
        add
        {
            if (itemReplaced.Add(value))
                boxedCollection.ItemReplaced += OnItemReplaced;
        }
        remove
        {
            if (itemReplaced.Remove(value))
                boxedCollection.ItemReplaced -= OnItemReplaced;
        }
    }

    public event CollectionResetEventHandler? Reset
    {
        add => boxedCollection.Reset += value;
        remove => boxedCollection.Reset -= value;
    }

    public event CollectionChangeEventHandler? Changed
    {
        add => boxedCollection.Changed += value;
        remove => boxedCollection.Changed -= value;
    }

    public int Count => boxedCollection.Count;

    /// <summary>
    /// When TExposed is a reference type, each read boxes anew: two reads of one index give equal
    /// but distinct objects, so compare them with Equals.
    /// </summary>
    public TExposed this[int index] => boxedCollection[index];

    public IEnumerator<TExposed> GetEnumerator() => new BoxingEnumerator(boxedCollection);

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void OnItemAdded(int index, TBoxed value)
    {
        // Converted before the loop, so three handlers cost one boxing and receive the same
        // object.
        TExposed exposed = value;
        foreach (var handler in itemAdded.Current)
            handler(index, exposed);
    }

    void OnItemRemoved(int index, TBoxed value)
    {
        TExposed exposed = value;
        foreach (var handler in itemRemoved.Current)
            handler(index, exposed);
    }

    void OnItemMoved(int oldIndex, int newIndex, TBoxed value)
    {
        TExposed exposed = value;
        foreach (var handler in itemMoved.Current)
            handler(oldIndex, newIndex, exposed);
    }

    void OnItemReplaced(int index, TBoxed oldValue, TBoxed newValue)
    {
        TExposed exposedOld = oldValue;
        TExposed exposedNew = newValue;
        foreach (var handler in itemReplaced.Current)
            handler(index, exposedOld, exposedNew);
    }

    /// <summary>
    /// Written by hand, as an iterator method would end for good when it is disposed before the first advance, and would forget its
    /// last item.
    /// </summary>
    sealed class BoxingEnumerator(IReadOnlyObservableCollection<TBoxed> boxedCollection) : IEnumerator<TExposed>
    {
        IEnumerator<TBoxed>? boxedEnumerator;
        /// <summary>
        /// Set once the end is reached, an advance fails or a started enumeration is disposed; from
        /// then on MoveNext returns false.
        /// </summary>
        bool isFinished;

        public TExposed Current { get; private set; } = default!;

        object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            if (isFinished)
                return false;
            var isAtItem = false;
            try
            {
                // Created at the first advance, so disposing before that has nothing to release
                // and leaves the enumerator usable.
                boxedEnumerator ??= boxedCollection.GetEnumerator();
                if (boxedEnumerator.MoveNext())
                {
                    Current = boxedEnumerator.Current;
                    isAtItem = true;
                }
                return isAtItem;
            }
            finally
            {
                // Runs at the end and also when an exception passes through, so the inner
                // enumerator is released either way. Over 5 and 7, the third call returns false
                // and Current still holds 7.
                if (!isAtItem)
                    Finish();
            }
        }

        public void Dispose()
        {
            // Null before the first advance and after Finish, so a repeated Dispose does nothing.
            if (boxedEnumerator != null)
                Finish();
        }

        public void Reset() => throw new NotSupportedException();

        void Finish()
        {
            isFinished = true;
            boxedEnumerator?.Dispose();
            boxedEnumerator = null;
        }
    }
}
