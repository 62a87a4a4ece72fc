using Dova.Engine;
using Dova.Engine.Tasks;

namespace Vell;

/// <summary>
/// Shows a collection converted, each item when its conversion is done. Items keep the order of the input whichever is ready first;
/// removals, moves and resets count at once.
/// </summary>
public abstract class CollectionBindingAsyncProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component context)
    : CollectionRelay<TFrom, TTo>(bindingInfo, context)
{
    /// <summary>One for each item of the input, shown already or not.</summary>
    readonly List<Place> places = [];

    /// <summary>For a new item the old value is the default.</summary>
    protected abstract Task<TTo> ProcessValueAsync(TFrom newValue, TFrom oldValue, bool isNewItem);

    protected override void OnBoundCollectionReset()
    {
        places.Clear();
        processedCollection.Clear();
    }

    protected override void OnBoundCollectionItemAdded(int index, TFrom value)
    {
        places.Insert(index, new Place());
        ConvertAsync(places[index], value, default!, true).Forget(collectionBinding.Context);
    }

    protected override void OnBoundCollectionItemReplaced(int index, TFrom oldValue, TFrom newValue) =>
        ConvertAsync(places[index], newValue, oldValue, false).Forget(collectionBinding.Context);

    protected override void OnBoundCollectionItemRemoved(int index, TFrom value)
    {
        var shownIndex = ShownBefore(index);
        var wasShown = places[index].IsShown;
        places.RemoveAt(index);
        if (wasShown)
            processedCollection.RemoveAt(shownIndex);
    }

    protected override void OnBoundCollectionItemMoved(int oldIndex, int newIndex, TFrom value)
    {
        var shownIndex = ShownBefore(oldIndex);
        var place = places[oldIndex];
        places.RemoveAt(oldIndex);
        places.Insert(newIndex, place);
        if (place.IsShown)
            processedCollection.Move(shownIndex, ShownBefore(newIndex));
    }

    async Task ConvertAsync(Place place, TFrom newValue, TFrom oldValue, bool isNewItem)
    {
        var version = ++place.Version;
        var converted = await ProcessValueAsync(newValue, oldValue, isNewItem);
        var index = places.IndexOf(place);
        if (index < 0 || version != place.Version)
            return;
        if (place.IsShown)
        {
            processedCollection[ShownBefore(index)] = converted;
            return;
        }
        var shownIndex = ShownBefore(index);
        place.IsShown = true;
        processedCollection.Insert(shownIndex, converted);
    }

    int ShownBefore(int index)
    {
        var count = 0;
        for (var i = 0; i < index; i++)
            if (places[i].IsShown)
                count++;
        return count;
    }

    sealed class Place
    {
        public bool IsShown;

        /// <summary>Counts the values that the item had, so that only the latest is shown.</summary>
        public int Version;
    }
}
