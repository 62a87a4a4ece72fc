using Dova.Common;
using Dova.Customization;
using Dova.Engine.Injection;
using Dova.EntryPoint;
using Dova.Inventory;
using Vell;

namespace Dova.UI;

/// <summary>Puts a badge on each tab of the locker room in which something affordable waits, and on the way to it.</summary>
public sealed class LockerRoomScreenAlertsDispatcher(WardrobeAffordableManager affordables, WardrobeCustomizationDataManager wardrobe,
    InventoryStorage inventory) : IInitializable, IDisposable, IGameEntryPointLoadable
{
    readonly Dictionary<WardrobeItemType, ObservableVariable<bool>> tabAlerts =
        Enum.GetValues<WardrobeItemType>().ToDictionary(slot => slot, _ => new ObservableVariable<bool>(false));

    readonly Subscriptions subscriptions = new();

    public ObservableVariable<bool> IsLockerRoomAlertActive { get; } = new(false);

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterLevelLoad;

    /// <summary>Never true for the bodies.</summary>
    public IReadOnlyObservableVariable<bool> IsTabAlertActive(WardrobeItemType slot) => tabAlerts[slot];

    public void Initialize()
    {
        inventory.ItemQuantityChanged += OnQuantityChanged;
        affordables.AffordablesUpdated += UpdateAlerts;
        foreach (var item in wardrobe.Items.Values)
            subscriptions.On(item.IsOwned, UpdateAlerts);
    }

    public Task OnEntryPointLoading()
    {
        affordables.UpdateAffordables();
        return Task.CompletedTask;
    }

    public void Dispose()
    {
        inventory.ItemQuantityChanged -= OnQuantityChanged;
        affordables.AffordablesUpdated -= UpdateAlerts;
        subscriptions.Release();
    }

    void OnQuantityChanged(ItemType item, int quantityBefore, int delta, string? source) => affordables.UpdateAffordables();

    void UpdateAlerts()
    {
        foreach (var (slot, alert) in tabAlerts)
            alert.Value = slot != WardrobeItemType.Body
                && affordables.Items.Any(item => item.Config.Type == slot && item.IsAffordable.Value && !item.IsOwned.Value);
        IsLockerRoomAlertActive.Value = tabAlerts.Values.Any(alert => alert.Value);
    }
}
