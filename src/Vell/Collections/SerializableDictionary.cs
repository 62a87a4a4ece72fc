using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Dova.Engine;

namespace Vell.Collections;

/// <summary>What all serializable dictionaries share, whatever they hold.</summary>
public abstract class SerializableDictionary;

/// <summary>A dictionary for configuration and components: stored as a list of keys and a list of values, used as a map.</summary>
public sealed class SerializableDictionary<TKey, TValue> : SerializableDictionary, IDictionary<TKey, TValue>, IStoredForm
    where TKey : notnull
{
    [Authored] List<TKey> keys = [];
    [Authored] List<TValue> values = [];
    Dictionary<TKey, TValue> dictionary = [];

    public int Count => dictionary.Count;

    public bool IsReadOnly => false;

    public ICollection<TKey> Keys => dictionary.Keys;

    public ICollection<TValue> Values => dictionary.Values;

    public TValue this[TKey key]
    {
        get => dictionary[key];
        set => dictionary[key] = value;
    }

    public void Add(TKey key, TValue value) => dictionary.Add(key, value);

    public void Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    public bool ContainsKey(TKey key) => dictionary.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => dictionary.TryGetValue(key, out value);

    public bool Contains(KeyValuePair<TKey, TValue> item) =>
        dictionary.TryGetValue(item.Key, out var value) && EqualityComparer<TValue>.Default.Equals(value, item.Value);

    public bool Remove(TKey key) => dictionary.Remove(key);

    /// <summary>Removes the key only when it holds this very value.</summary>
    public bool Remove(KeyValuePair<TKey, TValue> item) => Contains(item) && Remove(item.Key);

    public void Clear() => dictionary.Clear();

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex)
    {
        foreach (var pair in dictionary)
            array[arrayIndex++] = pair;
    }

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => dictionary.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => dictionary.GetEnumerator();

    void IStoredForm.BeforeStore()
    {
        keys = [.. dictionary.Keys];
        values = [.. dictionary.Values];
    }

    void IStoredForm.AfterRestore()
    {
        // A key that is stored twice keeps its last value; a key without a value is an error that the reader must hear of.
        dictionary = [];
        for (var i = 0; i < keys.Count; i++)
            dictionary[keys[i]] = values[i];
    }
}
