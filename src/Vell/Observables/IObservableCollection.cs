namespace Vell;

/// <summary>The index is the place that the element has now.</summary>
public delegate void CollectionAddEventHandler<in T>(int index, T value);

public delegate void CollectionCountChangeEventHandler(int oldCount, int newCount);

/// <summary>The index is the place that the element had.</summary>
public delegate void CollectionRemoveEventHandler<in T>(int index, T value);

public delegate void CollectionMoveEventHandler<in T>(int oldIndex, int newIndex, T value);

public delegate void CollectionReplaceEventHandler<in T>(int index, T oldValue, T newValue);

/// <summary>Hears of a clear, which tells of no single element.</summary>
public delegate void CollectionResetEventHandler();

/// <summary>Hears once of a whole operation.</summary>
public delegate void CollectionChangeEventHandler();

/// <summary>A list that can be followed: every event but <see cref="Changed"/> tells of one element, right after it changed.</summary>
public interface IReadOnlyObservableCollection<out T> : IEnumerable<T>
{
    /// <summary>An element was inserted.</summary>
    event CollectionAddEventHandler<T>? ItemAdded;

    /// <summary>After the event that tells what was added or removed.</summary>
    event CollectionCountChangeEventHandler? CountChanged;

    /// <summary>An element was removed; a clear tells of none.</summary>
    event CollectionRemoveEventHandler<T>? ItemRemoved;

    /// <summary>An element has another place.</summary>
    event CollectionMoveEventHandler<T>? ItemMoved;

    /// <summary>An element was overwritten, be it by an equal one.</summary>
    event CollectionReplaceEventHandler<T>? ItemReplaced;

    /// <summary>The list was emptied by a clear.</summary>
    event CollectionResetEventHandler? Reset;

    /// <summary>Once at the end of every operation that changed something.</summary>
    event CollectionChangeEventHandler? Changed;

    int Count { get; }

    T this[int index] { get; }
}

/// <summary>A list that can be followed and changed.</summary>
public interface IObservableCollection<T> : IList<T>, IReadOnlyObservableCollection<T>
{
    new int Count { get; }

    new T this[int index] { get; set; }

    /// <summary>An index outside the list fails and changes nothing.</summary>
    void Move(int oldIndex, int newIndex);
}
