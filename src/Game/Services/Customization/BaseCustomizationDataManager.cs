/*
 * Keeps a catalogue of items in step with the save. Init creates the items and must run before
 * Load, which only updates items that exist. Ownership lives in each item's IsOwned; its Changed
 * event maintains ownedItems, from which Save writes.
 */
using System.Diagnostics.CodeAnalysis;
using Dova.Persistence;

namespace Dova.Customization;

/// <summary>The items of one catalogue, which of them the player owns, and in what order he got them.</summary>
public abstract class BaseCustomizationDataManager<TItem, TConfig> : ISavable
    where TItem : CustomizationItemData<TConfig>
    where TConfig : CustomizationItemConfig
{
    readonly OrderedDictionary<string, TItem> items = [];
    readonly OrderedDictionary<string, TItem> ownedItems = [];

    /// <summary>All of them: those of the save first, then the others as the catalogue has them.</summary>
    public IReadOnlyDictionary<string, TItem> Items => items;

    /// <summary>The first that everybody owns.</summary>
    public TItem? DefaultItem { get; private set; }

    public IReadOnlyDictionary<string, TItem> OwnedItemsOrder => ownedItems;

    public bool TryGetData(string? itemId, [NotNullWhen(true)] out TItem? data)
    {
        data = null;
        return !string.IsNullOrEmpty(itemId) && items.TryGetValue(itemId, out data);
    }

    public abstract void Load(SaveData saveData);

    public abstract void Save(ref SaveData saveData);

    protected abstract TItem CreateItem(TConfig config);

    protected void Init(IEnumerable<TConfig> configs)
    {
        foreach (var config in configs)
        {
            var item = CreateItem(config);
            items.Add(config.Id, item);
            // Subscribed before the value is set, or items owned by default would be missing from
            // ownedItems.
            item.IsOwned.Changed += isOwned => KeepOrder(item, isOwned);
            item.IsOwned.Value = config.IsOwnedByDefault;
            if (config.IsOwnedByDefault)
                DefaultItem ??= item;
        }
    }

    protected void Load(Dictionary<string, CustomizationItemSaveData>? itemsSaveData)
    {
        // Items that the save lacks go back to their default, so nothing stays from a state loaded
        // earlier.
        foreach (var (id, item) in items)
            if (itemsSaveData?.ContainsKey(id) != true)
                (item.IsOwned.Value, item.IsNew.Value) = (item.Config.IsOwnedByDefault, false);
        // Moves the saved items to the front: a, b, c with a save of c, a become c, a, b. Unknown
        // ids are skipped and take no place.
        var place = 0;
        foreach (var (id, saved) in itemsSaveData ?? [])
        {
            if (!items.Remove(id, out var item))
                continue;
            items.Insert(place++, id, item);
            item.IsOwned.Value = true;
            item.IsNew.Value = saved.IsNew;
        }
    }

    /// <summary>
    /// An id in the save means that the item is owned, so items not owned aren't written.
    /// </summary>
    protected void Save(ref Dictionary<string, CustomizationItemSaveData>? itemsSaveData) => itemsSaveData =
        ownedItems.ToDictionary(owned => owned.Key, owned => new CustomizationItemSaveData { IsNew = owned.Value.IsNew.Value });

    void KeepOrder(TItem item, bool isOwned)
    {
        // TryAdd leaves an item that is already owned at its place; one lost and regained goes to
        // the end.
        if (isOwned)
            ownedItems.TryAdd(item.Config.Id, item);
        else
            ownedItems.Remove(item.Config.Id);
    }
}
