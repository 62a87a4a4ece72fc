/*
 * Extends Collection so that every change of the list is announced while it is being made. Add,
 * Insert, Remove, Clear and the indexer arrive in the protected overrides, which pass on to
 * overloads with a flag. Those change the list first, then raise the event for the element, then
 * the count where it differs, and last Changed if the flag asks for it. AddRange and Set pass
 * false for each step and raise Changed once themselves. Handlers run inside the call, so they see
 * the list as it is at that step.
 */
using System.Collections.ObjectModel;
using Vell.Pooling;

namespace Vell;

/// <summary>A list that tells its subscribers of every change, element by element.</summary>
public class ObservableCollection<T> : Collection<T>, IObservableCollection<T>
{
    /// <summary>
    /// Serves Set alone; Contains, IndexOf and Remove come from Collection and use the default
    /// equality.
    /// </summary>
    readonly IEqualityComparer<T> comparer;
    Subscribers<CollectionAddEventHandler<T>> itemAdded;
    Subscribers<CollectionCountChangeEventHandler> countChanged;
    Subscribers<CollectionRemoveEventHandler<T>> itemRemoved;
    Subscribers<CollectionMoveEventHandler<T>> itemMoved;
    Subscribers<CollectionReplaceEventHandler<T>> itemReplaced;
    Subscribers<CollectionResetEventHandler> reset;
    Subscribers<CollectionChangeEventHandler> changed;
    /// <summary>
    /// Tells AddRange and Set whether any step changed the list. It is private, so an override of
    /// the protected Set gets Changed raised only through the steps that it leaves to the base
    /// method.
    /// </summary>
    bool collectionChanged;

    public ObservableCollection() : this(EqualityComparer<T>.Default) { }

    /// <summary>The comparer decides which elements <see cref="Set(IEnumerable{T})"/> keeps.</summary>
    public ObservableCollection(IEqualityComparer<T> comparer) => this.comparer = comparer;

    /// <summary>Starts with a copy of the elements.</summary>
    public ObservableCollection(IEnumerable<T> initialItems) : this() => AddRange(initialItems);

    /// <summary>
    /// AddRange calls virtual methods, so overrides in a derived class run before the body of its
    /// constructor.
    /// </summary>
    public ObservableCollection(IEqualityComparer<T> comparer, IEnumerable<T> initialItems) : this(comparer) => AddRange(initialItems);

    public event CollectionAddEventHandler<T>? ItemAdded
    {
        add => itemAdded.Add(value);
        remove => itemAdded.Remove(value);
    }

    public event CollectionCountChangeEventHandler? CountChanged
    {
        add => countChanged.Add(value);
        remove => countChanged.Remove(value);
    }

    public event CollectionRemoveEventHandler<T>? ItemRemoved
    {
        add => itemRemoved.Add(value);
        remove => itemRemoved.Remove(value);
    }

    public event CollectionMoveEventHandler<T>? ItemMoved
    {
        add => itemMoved.Add(value);
        remove => itemMoved.Remove(value);
    }

    public event CollectionReplaceEventHandler<T>? ItemReplaced
    {
        add => itemReplaced.Add(value);
        remove => itemReplaced.Remove(value);
    }

    public event CollectionResetEventHandler? Reset
    {
        add => reset.Add(value);
        remove => reset.Remove(value);
    }

    public event CollectionChangeEventHandler? Changed
    {
        add => changed.Add(value);
        remove => changed.Remove(value);
    }

    /// <summary>Appends the elements and raises <see cref="Changed"/> once.</summary>
    public void AddRange(IEnumerable<T> collection)
    {
        ArgumentNullException.ThrowIfNull(collection);
        collectionChanged = false;
        // The source is read while the list grows, so it must not be this list or a lazy query
        // over it. An empty source raises nothing.
        foreach (var item in collection)
        {
            AddItem(item, false);
            collectionChanged = true;
        }
        if (collectionChanged)
            OnChanged();
    }

    /// <summary>Takes the element out and inserts it at <paramref name="newIndex"/> of the shortened list.</summary>
    public void Move(int oldIndex, int newIndex) => MoveItem(oldIndex, newIndex, true);

    /// <summary>
    /// Makes the list equal to the new content by moves, insertions and removals, so that views rebuild only what differs.
    /// </summary>
    public void Set(IEnumerable<T> newContent)
    {
        // The wanted content is copied before the first change, so it may be derived from this
        // very list.
        using var wanted = PooledList<T>.Get();
        // By index, because an enumerator is garbage, and a binding does this after every change of its collection.
        if (newContent is IReadOnlyObservableCollection<T> source)
            for (var i = 0; i < source.Count; i++)
                wanted.Add(source[i]);
        else
            wanted.AddRange(newContent);
        collectionChanged = false;
        Set(0, wanted);
        if (collectionChanged)
            OnChanged();
    }

    /// <summary>Brings the positions from the index on into line.</summary>
    protected virtual void Set(int index, List<T> helperList)
    {
        // Everything before the index is already right. From A B C D to A C E: C moves from 2 to
        // 1, E is inserted at 2, and the leftover D and B are removed from the end.
        for (; index < Count && index < helperList.Count; index++)
        {
            // An element that the comparer finds equal stays, so the list keeps the old instance
            // and not the one from the new content.
            if (comparer.Equals(this[index], helperList[index]))
                continue;
            // The search starts behind the index, so a settled element is never taken away again
            // and duplicates each need one of their own.
            var found = FindIndex(index + 1, helperList[index]);
            if (found < 0)
                InsertItem(index, helperList[index], false);
            else
                MoveItem(found, index, false);
            collectionChanged = true;
        }
        if (index >= Count)
            for (; index < helperList.Count; index++)
            {
                AddItem(helperList[index], false);
                collectionChanged = true;
            }
        else
            // Whoever hears of a removal may remove more.
            for (var i = Count - 1; i >= index; i = Math.Min(i, Count) - 1)
            {
                // If handlers of the removal at 4 shrink the list to 2 elements, the next index is
                // Min(4, 2) - 1 = 1, the new last place.
                RemoveItem(i, false);
                collectionChanged = true;
            }
    }

    /// <summary>
    /// Sealed, so that derived classes override the overload with the flag, which bulk operations
    /// use too.
    /// </summary>
    protected sealed override void ClearItems() => ClearItems(true);

    /// <summary>
    /// An override here sees Add and Insert, but not AddRange or Set, which go straight to the
    /// overload with the flag.
    /// </summary>
    protected override void InsertItem(int index, T item) => InsertItem(index, item, true);

    protected sealed override void RemoveItem(int index) => RemoveItem(index, true);

    protected sealed override void SetItem(int index, T item) => SetItem(index, item, true);

    protected virtual void ClearItems(bool raiseChangeEvent)
    {
        // Reset is raised even for an empty list; CountChanged and Changed follow only when there
        // was something to clear.
        var previous = Count;
        base.ClearItems();
        OnReset();
        if (previous < 1)
            return;
        OnCountChanged(previous);
        if (raiseChangeEvent)
            OnChanged();
    }

    /// <summary>
    /// Appending goes through InsertItem, so an override of that overload sees it as well.
    /// </summary>
    protected virtual void AddItem(T item, bool raiseChangeEvent) => InsertItem(Count, item, raiseChangeEvent);

    protected virtual void InsertItem(int index, T item, bool raiseChangeEvent)
    {
        base.InsertItem(index, item);
        OnItemAdded(index, item);
        // The old count is worked out after the insertion: a list of 3 now has 4, and subscribers
        // hear 3 and 4.
        OnCountChanged(Count - 1);
        if (raiseChangeEvent)
            OnChanged();
    }

    protected virtual void MoveItem(int oldIndex, int newIndex, bool raiseChangeEvent)
    {
        var item = this[oldIndex];
        // Checked before the removal, because a failing insertion would lose the element. The
        // highest target is Count - 1, the end of the shortened list: moving 0 to 2 turns A B C
        // into B C A.
        ArgumentOutOfRangeException.ThrowIfNegative(newIndex);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(newIndex, Count);
        // The base methods are called directly, so that a move is not also told as a removal and
        // an addition.
        base.RemoveItem(oldIndex);
        base.InsertItem(newIndex, item);
        OnItemMoved(oldIndex, newIndex, item);
        if (raiseChangeEvent)
            OnChanged();
    }

    protected virtual void RemoveItem(int index, bool raiseChangeEvent)
    {
        // Read first, because the event needs the element after it has left the list.
        var item = this[index];
        base.RemoveItem(index);
        OnItemRemoved(index, item);
        OnCountChanged(Count + 1);
        if (raiseChangeEvent)
            OnChanged();
    }

    protected virtual void SetItem(int index, T item, bool raiseChangeEvent)
    {
        var oldValue = this[index];
        base.SetItem(index, item);
        // The count stays the same, so only the replacement and Changed are told.
        OnItemReplaced(index, oldValue, item);
        if (raiseChangeEvent)
            OnChanged();
    }

    /// <summary>
    /// An override of this or the other raising methods must call the base method, or the
    /// subscribers hear nothing.
    /// </summary>
    protected virtual void OnReset()
    {
        foreach (var handler in reset.Current)
            handler();
    }

    protected virtual void OnCountChanged(int previousCount)
    {
        // All subscribers hear the count of this moment, even when one of them changes the list.
        var count = Count;
        foreach (var handler in countChanged.Current)
            handler(previousCount, count);
    }

    protected virtual void OnItemAdded(int index, T item)
    {
        foreach (var handler in itemAdded.Current)
            handler(index, item);
    }

    protected virtual void OnItemMoved(int oldIndex, int newIndex, T item)
    {
        foreach (var handler in itemMoved.Current)
            handler(oldIndex, newIndex, item);
    }

    protected virtual void OnItemRemoved(int index, T item)
    {
        foreach (var handler in itemRemoved.Current)
            handler(index, item);
    }

    protected virtual void OnItemReplaced(int index, T oldValue, T newValue)
    {
        foreach (var handler in itemReplaced.Current)
            handler(index, oldValue, newValue);
    }

    protected virtual void OnChanged()
    {
        foreach (var handler in changed.Current)
            handler();
    }

    /// <summary>
    /// Gives the first match from the start index on, or -1. The start may equal Count, and then
    /// nothing is searched. Set scans like this for every mismatch, so a long list in a wholly new
    /// order costs quadratic time.
    /// </summary>
    int FindIndex(int startIndex, T item)
    {
        for (var i = startIndex; i < Count; i++)
            if (comparer.Equals(this[i], item))
                return i;
        return -1;
    }
}
