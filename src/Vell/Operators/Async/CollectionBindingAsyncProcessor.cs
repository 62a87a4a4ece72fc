using Dova.Engine;
using Dova.Engine.Tasks;

namespace Vell;

/// <summary>
/// Shows a collection converted, each item when its conversion is done. Items keep the order of the input whichever is ready first;
/// removals, moves and resets count at once.
/// </summary>
public abstract class CollectionBindingAsyncProcessor<TFrom, TTo> : IBindingProcessor
{
    protected readonly ObservableCollection<TTo> processedCollection = [];
    protected readonly CollectionBinding<TFrom> collectionBinding;
    readonly Component context;

    /// <summary>One for each item of the input, shown already or not.</summary>
    readonly List<Place> places = [];

    protected CollectionBindingAsyncProcessor(BindingInfo bindingInfo, Component context)
    {
        this.context = context;
        ViewModel = new OperatorCollectionViewModel<TTo>(processedCollection);
        collectionBinding = new CollectionBinding<TFrom>(bindingInfo, context);
        var input = collectionBinding.Property;
        input.Reset += OnReset;
        input.ItemAdded += OnItemAdded;
        input.ItemReplaced += OnItemReplaced;
        input.ItemRemoved += OnItemRemoved;
        input.ItemMoved += OnItemMoved;
    }

    public IViewModel ViewModel { get; }

    public virtual void Bind() => collectionBinding.Bind();

    public virtual void Unbind() => collectionBinding.Unbind();

    /// <summary>For a new item the old value is the default.</summary>
    protected abstract Task<TTo> ProcessValueAsync(TFrom newValue, TFrom oldValue, bool isNewItem);

    protected virtual void OnReset()
    {
        places.Clear();
        processedCollection.Clear();
    }

    protected virtual void OnItemAdded(int index, TFrom value)
    {
        places.Insert(index, new Place());
        ConvertAsync(places[index], value, default!, true).Forget(context);
    }

    protected virtual void OnItemReplaced(int index, TFrom oldValue, TFrom newValue) =>
        ConvertAsync(places[index], newValue, oldValue, false).Forget(context);

    protected virtual void OnItemRemoved(int index, TFrom value)
    {
        var shownIndex = ShownBefore(index);
        var wasShown = places[index].IsShown;
        places.RemoveAt(index);
        if (wasShown)
            processedCollection.RemoveAt(shownIndex);
    }

    protected virtual void OnItemMoved(int oldIndex, int newIndex, TFrom value)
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
