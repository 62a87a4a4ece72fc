/*
 * Turns changes of inventory, outfit and vehicles into analytics, and supplies the vehicles' state
 * as a serialized text for other events. Subscribing happens in OnEntryPointLoading, after the
 * save has been loaded. Item and outfit changes are reported as they come, while a vehicle change
 * just renews the data and drops the cached text, which MetaInfo writes anew when next asked.
 */
using Dova.CharacterMeta;
using Dova.Common;
using Dova.Customization;
using Dova.EntryPoint;
using Dova.Inventory;
using Dova.Vehicles;

namespace Dova.Analytics;

/// <summary>Reports what the player gains, spends and puts on, and knows the state of his vehicles.</summary>
public sealed class GameAnalyticsTracker(AnalyticsService analytics, InventoryStorage inventory, CharacterDataManager characterDataManager,
    VehiclesDataManager vehicles, EventsSerializer eventsSerializer) : IGameEntryPointLoadable, IAnalyticsMetaInfoProvider, IDisposable
{
    readonly VehiclesUpgradesAnalyticsData vehiclesUpgradesAnalyticsData = new();
    readonly Subscriptions subscriptions = new();
    /// <summary>
    /// Null means that the data has changed since the text was last written, or that it was never
    /// asked for.
    /// </summary>
    string? metaInfoCache;

    /// <summary>
    /// GameEntryPoint loads the save before this stage, so filling the inventory from it isn't
    /// reported as gains.
    /// </summary>
    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public string MetaInfo => metaInfoCache ??= eventsSerializer.SerializeEventData(vehiclesUpgradesAnalyticsData);

    public Task OnEntryPointLoading()
    {
        inventory.ItemQuantityChanged += TrackItemChange;
        foreach (var slot in characterDataManager.EquippedItems.Values)
            subscriptions.On(slot, TrackEquipped);
        foreach (var vehicle in vehicles.Data.Values)
        {
            // Unlocking, a new skin and an upgrade step each change the text, so all three lead to
            // the same update.
            subscriptions.On(vehicle.IsUnlocked, UpdateVehiclesUpgradesAnalyticsData);
            subscriptions.On(vehicle.Skin, UpdateVehiclesUpgradesAnalyticsData);
            foreach (var parameter in vehicle.Data.Values)
                subscriptions.On(parameter.UpgradeStep, UpdateVehiclesUpgradesAnalyticsData);
        }
        // Fills the data once from the save, so that MetaInfo is complete before anything changes.
        UpdateVehiclesUpgradesAnalyticsData();
        return Task.CompletedTask;
    }

    public void Dispose()
    {
        inventory.ItemQuantityChanged -= TrackItemChange;
        subscriptions.Release();
    }

    /// <summary>
    /// The names are what the reports carry; other items go by their enum name, so renaming such a
    /// member changes the reports.
    /// </summary>
    static string ItemTypeToCustomCurrencyName(ItemType item) => item switch
    {
        ItemType.TicketCurrency => "Tickets",
        ItemType.StarCurrency => "Stars",
        _ => item.ToString(),
    };

    void TrackItemChange(ItemType item, int quantityBefore, int delta, string? source)
    {
        // A change without a source is still reported, under the source that stands for none.
        source ??= ContentChangeSource.None;
        if (item == ItemType.HardCurrency)
            analytics.TrackHardChange(delta, quantityBefore, source);
        else if (item == ItemType.SoftCurrency)
            analytics.TrackSoftChange(delta, quantityBefore, source);
        else
            analytics.TrackCustomCurrencyChange(ItemTypeToCustomCurrencyName(item), delta, quantityBefore, source);
    }

    void TrackEquipped(WardrobeItemConfig? item)
    {
        // An emptied slot gives null, and taking something off isn't reported.
        if (item != null)
            analytics.TrackEvent(new CustomizationEquipAnalyticsEvent(item.Type.ToString(), item.Id));
    }

    void UpdateVehiclesUpgradesAnalyticsData()
    {
        // Locked vehicles are left out until they are unlocked, which calls this method again.
        foreach (var (type, vehicle) in vehicles.Data.Where(entry => entry.Value.IsUnlocked.Value))
        {
            vehiclesUpgradesAnalyticsData.Vehicles.TryAdd(type, new());
            // The record is altered in place and not written back, so its type must remain a
            // class.
            var record = vehiclesUpgradesAnalyticsData.Vehicles[type];
            foreach (var (key, parameter) in vehicle.Data)
                (record.Skin, record.Parts[key]) = (vehicle.Skin.Value?.Config.Id, parameter.UpgradeStep.Value);
        }
        // Must follow the changes above: the text is kept until this line clears it.
        metaInfoCache = null;
    }
}
