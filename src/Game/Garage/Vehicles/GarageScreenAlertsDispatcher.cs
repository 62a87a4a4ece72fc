/*
 * Keeps the alert flags of vehicles, skins and the garage as a whole in step with the player's
 * progress. After a level has loaded, the unlock, newness, upgrade and coin changes are wired to
 * the same handler, which works the flags out afresh from current state. Vehicle and skin flags
 * are written first, because the overall flag is read from them. Dispose takes the wiring down
 * again.
 */
using Dova.Common;
using Dova.EntryPoint;
using Dova.Inventory;
using Dova.Vehicles;
using Vell;

namespace Dova.Garage;

/// <summary>Puts a badge on what is worth a visit to the garage: a new vehicle, a new skin, an upgrade that the coins would pay.</summary>
public sealed class GarageScreenAlertsDispatcher(VehiclesDataManager vehicles, VehiclesSkinsDataManager vehiclesSkins,
    InventoryStorage inventory)
    : IGameEntryPointLoadable, IDisposable
{
    readonly Subscriptions subscriptions = new();

    public ObservableVariable<bool> HasAlert { get; } = new(false);

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterLevelLoad;

    public Task OnEntryPointLoading()
    {
        foreach (var vehicle in vehicles.Data.Values)
        {
            subscriptions.On(vehicle.IsNew, Update);
            subscriptions.On(vehicle.IsUnlocked, Update);
            foreach (var track in vehicle.Data.Values)
                subscriptions.On(track.UpgradeStep, Update);
        }
        foreach (var skin in vehiclesSkins.Skins.Values)
            subscriptions.On(skin.IsNew, Update);
        // A plain event, which the subscriptions object doesn't hold, so Dispose has to remove it
        // separately.
        inventory.ItemQuantityChanged += OnQuantityChanged;
        Update();
        return Task.CompletedTask;
    }

    public void Dispose()
    {
        subscriptions.Release();
        inventory.ItemQuantityChanged -= OnQuantityChanged;
    }

    void OnQuantityChanged(ItemType item, int quantityBefore, int delta, string? source)
    {
        if (item == ItemType.SoftCurrency)
            Update();
    }

    void Update()
    {
        foreach (var vehicle in vehicles.Data.Values)
        {
            // A locked vehicle gets no badge, even if it is new or the coins would pay for a step.
            vehicle.ShowAlert.Value = vehicle.IsUnlocked.Value && (vehicle.IsNew.Value || vehicle.Data.Values.Any(IsAffordable));
            foreach (var skin in vehiclesSkins.SkinsOf(vehicle.Config))
                skin.ShowAlert.Value = skin.IsNew.Value && vehicle.IsUnlocked.Value;
        }
        HasAlert.Value = vehicles.Data.Values.Any(vehicle => vehicle.ShowAlert.Value)
            || vehiclesSkins.Skins.Values.Any(skin => skin.ShowAlert.Value);
    }

    /// <summary>
    /// With a price of 300 and 300 or more coins the track counts, unless it is at its maximum,
    /// which is tested first so that no price is read then.
    /// </summary>
    bool IsAffordable(ParameterUpgradeData track) =>
        !track.IsMaxState.Value && inventory.Has(ItemType.SoftCurrency, track.StepData.Value.UpgradePrice);
}
