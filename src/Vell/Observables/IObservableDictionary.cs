using System.Diagnostics.CodeAnalysis;

namespace Vell;

public delegate void DictionaryAddEventHandler<TKey, TValue>(TKey key, TValue value);

/// <summary>Tells the number of entries after the change.</summary>
public delegate void DictionaryCountChangeEventHandler(int count);

public delegate void DictionaryRemoveEventHandler<TKey, TValue>(TKey key, TValue value);

public delegate void DictionaryReplaceEventHandler<TKey, TValue>(TKey key, TValue oldValue, TValue newValue);

public delegate void DictionaryResetEventHandler();

/// <summary>A keyed map that can be followed, entry by entry.</summary>
public interface IReadOnlyObservableDictionary<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>>
{
    event DictionaryAddEventHandler<TKey, TValue>? EntryAdded;
    event DictionaryCountChangeEventHandler? CountChanged;
    event DictionaryRemoveEventHandler<TKey, TValue>? EntryRemoved;
    event DictionaryReplaceEventHandler<TKey, TValue>? EntryReplaced;

    /// <summary>The map was emptied by a clear.</summary>
    event DictionaryResetEventHandler? Reset;

    int Count { get; }

    TValue this[TKey index] { get; }

    bool ContainsKey(TKey key);

    bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value);
}

/// <summary>A keyed map that can be followed and changed.</summary>
public interface IObservableDictionary<TKey, TValue> : IReadOnlyObservableDictionary<TKey, TValue>, IDictionary<TKey, TValue>;
