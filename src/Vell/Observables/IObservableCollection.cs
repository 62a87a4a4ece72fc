namespace Vell;

public delegate void CollectionAddEventHandler<in T>(int index, T value);

public delegate void CollectionCountChangeEventHandler(int oldCount, int newCount);

public delegate void CollectionRemoveEventHandler<in T>(int index, T value);

public delegate void CollectionMoveEventHandler<in T>(int oldIndex, int newIndex, T value);

public delegate void CollectionReplaceEventHandler<in T>(int index, T oldValue, T newValue);

public delegate void CollectionResetEventHandler();

public delegate void CollectionChangeEventHandler();

/// <summary>A list that can be followed: every event but <see cref="Changed"/> tells of one element, right after it changed.</summary>
public interface IReadOnlyObservableCollection<out T> : IEnumerable<T>
{
    event CollectionAddEventHandler<T>? ItemAdded;
    event CollectionCountChangeEventHandler? CountChanged;
    event CollectionRemoveEventHandler<T>? ItemRemoved;
    event CollectionMoveEventHandler<T>? ItemMoved;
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

    void Move(int oldIndex, int newIndex);
}
