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
    /// <summary>A new key has got a value.</summary>
    event DictionaryAddEventHandler<TKey, TValue>? EntryAdded;

    /// <summary>After the event that tells what was added or removed.</summary>
    event DictionaryCountChangeEventHandler? CountChanged;

    /// <summary>A key was removed; a clear tells of none.</summary>
    event DictionaryRemoveEventHandler<TKey, TValue>? EntryRemoved;

    /// <summary>A known key was written, be it with an equal value.</summary>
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
