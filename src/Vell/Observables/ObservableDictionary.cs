/*
 * Wraps a Dictionary and raises events for each write. Writes change the inner map first, then
 * tell of the entry, then of the count if it differs, all inside the call. The members of the
 * untyped IDictionary cast their arguments and use the same public methods, so changes made
 * through them are announced too. Reads go straight to the inner map and raise nothing.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Vell;

/// <summary>A keyed map that tells its subscribers of every change, entry by entry, right after it was made.</summary>
public class ObservableDictionary<TKey, TValue> : IObservableDictionary<TKey, TValue>, IDictionary where TKey : notnull
{
    /// <summary>
    /// The only store. Code that wrote to it without the raising methods would leave subscribers
    /// with a stale picture.
    /// </summary>
    readonly Dictionary<TKey, TValue> innerDictionary = [];
    Subscribers<DictionaryAddEventHandler<TKey, TValue>> entryAdded;
    Subscribers<DictionaryCountChangeEventHandler> countChanged;
    Subscribers<DictionaryRemoveEventHandler<TKey, TValue>> entryRemoved;
    Subscribers<DictionaryReplaceEventHandler<TKey, TValue>> entryReplaced;
    Subscribers<DictionaryResetEventHandler> reset;

    public event DictionaryAddEventHandler<TKey, TValue>? EntryAdded
    {
        add => entryAdded.Add(value);
        remove => entryAdded.Remove(value);
    }

    public event DictionaryCountChangeEventHandler? CountChanged
    {
        add => countChanged.Add(value);
        remove => countChanged.Remove(value);
    }

    public event DictionaryRemoveEventHandler<TKey, TValue>? EntryRemoved
    {
        add => entryRemoved.Add(value);
        remove => entryRemoved.Remove(value);
    }

    public event DictionaryReplaceEventHandler<TKey, TValue>? EntryReplaced
    {
        add => entryReplaced.Add(value);
        remove => entryReplaced.Remove(value);
    }

    public event DictionaryResetEventHandler? Reset
    {
        add => reset.Add(value);
        remove => reset.Remove(value);
    }

    public int Count => innerDictionary.Count;

    public bool IsReadOnly => false;

    public ICollection<TKey> Keys => innerDictionary.Keys;

    public ICollection<TValue> Values => innerDictionary.Values;

    ICollection IDictionary.Keys => innerDictionary.Keys;

    ICollection IDictionary.Values => innerDictionary.Values;

    bool IDictionary.IsFixedSize => false;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => ((ICollection)innerDictionary).SyncRoot;

    public TValue this[TKey index]
    {
        get => innerDictionary[index];
        set
        {
            // Has to be asked before the write, after which every key is known. On an empty map,
            // writing 1 under a raises EntryAdded and a count of 1; writing 1 there again raises
            // only EntryReplaced, with 1 as both old and new value.
            var isKnown = innerDictionary.TryGetValue(index, out var oldValue);
            innerDictionary[index] = value;
            if (isKnown)
            {
                OnEntryReplaced(index, oldValue!, value);
                return;
            }
            OnEntryAdded(index, value);
            OnCountChanged();
        }
    }

    /// <summary>
    /// A key or value of the wrong type throws InvalidCastException. Reading an absent key throws
    /// as well, where a plain Dictionary seen as IDictionary gives null.
    /// </summary>
    object? IDictionary.this[object key]
    {
        get => this[(TKey)key];
        set => this[(TKey)key] = (TValue)value!;
    }

    public bool ContainsKey(TKey key) => innerDictionary.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => innerDictionary.TryGetValue(key, out value);

    public bool Contains(KeyValuePair<TKey, TValue> item) =>
        innerDictionary.TryGetValue(item.Key, out var value) && EqualityComparer<TValue>.Default.Equals(value, item.Value);

    public void Add(TKey key, TValue value)
    {
        // Throws on a known key before any event is raised, so a failed call changes and tells
        // nothing.
        innerDictionary.Add(key, value);
        OnEntryAdded(key, value);
        OnCountChanged();
    }

    public void Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    public bool Remove(TKey key)
    {
        // The value is fetched along with the removal, because the event needs it afterwards. An
        // absent key raises nothing.
        if (!innerDictionary.Remove(key, out var value))
            return false;
        OnEntryRemoved(key, value);
        OnCountChanged();
        return true;
    }

    /// <summary>Removes the key only when it holds this very value.</summary>
    public bool Remove(KeyValuePair<TKey, TValue> item) => Contains(item) && Remove(item.Key);

    public void Clear()
    {
        // Reset is raised even for an empty map, the count only when there were entries.
        // EntryRemoved stays silent, so whoever mirrors the entries must also follow Reset.
        var previous = Count;
        innerDictionary.Clear();
        OnReset();
        if (previous > 0)
            OnCountChanged();
    }

    /// <summary>
    /// Dictionary implements this method only explicitly, hence the cast.
    /// </summary>
    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) =>
        ((ICollection<KeyValuePair<TKey, TValue>>)innerDictionary).CopyTo(array, arrayIndex);

    /// <summary>
    /// This is the inner map's own enumerator, so adding an entry inside a loop over it makes the
    /// next step throw.
    /// </summary>
    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => innerDictionary.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => innerDictionary.GetEnumerator();

    /// <summary>
    /// Yields DictionaryEntry values, as untyped callers expect, and not key-value pairs.
    /// </summary>
    IDictionaryEnumerator IDictionary.GetEnumerator() => ((IDictionary)innerDictionary).GetEnumerator();

    /// <summary>
    /// A key of another type throws here and does not give false.
    /// </summary>
    bool IDictionary.Contains(object key) => ContainsKey((TKey)key);

    void IDictionary.Add(object key, object? value) => Add((TKey)key, (TValue)value!);

    /// <summary>
    /// Whether the key was there is not told to untyped callers.
    /// </summary>
    void IDictionary.Remove(object key) => Remove((TKey)key);

    void ICollection.CopyTo(Array array, int index) => ((ICollection)innerDictionary).CopyTo(array, index);

    /// <summary>
    /// An override of this or the other raising methods must call the base method to reach the
    /// subscribers.
    /// </summary>
    protected virtual void OnEntryReplaced(TKey key, TValue oldValue, TValue newValue)
    {
        foreach (var handler in entryReplaced.Current)
            handler(key, oldValue, newValue);
    }

    protected virtual void OnEntryAdded(TKey key, TValue value)
    {
        foreach (var handler in entryAdded.Current)
            handler(key, value);
    }

    protected virtual void OnCountChanged()
    {
        // Read once, after the handlers of the entry event have run: changes that they made are
        // included, and all subscribers hear the same number even if one of them changes the map.
        var count = Count;
        foreach (var handler in countChanged.Current)
            handler(count);
    }

    protected virtual void OnEntryRemoved(TKey key, TValue value)
    {
        foreach (var handler in entryRemoved.Current)
            handler(key, value);
    }

    protected virtual void OnReset()
    {
        foreach (var handler in reset.Current)
            handler();
    }
}
