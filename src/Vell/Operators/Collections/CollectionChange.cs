/*
 * Turns each change of an observable collection into a value that can wait in a queue and be
 * applied to another collection later. Follow makes the records from the five events, ApplyTo
 * plays one back. Indexes are those that held when the change happened, so records must be applied
 * in their order and without gaps.
 */
namespace Vell;

/// <summary>A change of a collection, kept to be repeated on another one later.</summary>
readonly record struct CollectionChange<T>(CollectionChange<T>.Kind What, int Index, int NewIndex, T Value)
{
    /// <summary>
    /// Reset must stay first: Follow sends default for a reset, and default has the Kind numbered
    /// 0.
    /// </summary>
    public enum Kind { Reset, Added, Replaced, Removed, Moved }

    /// <summary>Hands every change of the collection to the handler, from now on.</summary>
    public static void Follow(IReadOnlyObservableCollection<T> source, Action<CollectionChange<T>> handler)
    {
        source.ItemAdded += (index, value) => handler(new(Kind.Added, index, index, value));
        source.ItemRemoved += (index, value) => handler(new(Kind.Removed, index, index, value));
        // The old value is dropped, as the index alone tells ApplyTo what to overwrite.
        source.ItemReplaced += (index, _, newValue) => handler(new(Kind.Replaced, index, index, newValue));
        source.ItemMoved += (oldIndex, newIndex, value) => handler(new(Kind.Moved, oldIndex, newIndex, value));
        source.Reset += () => handler(default);
    }

    public void ApplyTo(ObservableCollection<T> target)
    {
        switch (What)
        {
            case Kind.Added:
                target.Insert(Index, Value);
                break;
            case Kind.Replaced:
                target[Index] = Value;
                break;
            case Kind.Removed:
                target.RemoveAt(Index);
                break;
            case Kind.Moved:
                target.Move(Index, NewIndex);
                break;
            default:
                target.Clear();
                break;
        }
    }
}
