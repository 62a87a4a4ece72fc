/*
 * Models the garage's tabs, one for each vehicle, and the upgrade and skin pages inside them. The
 * factory looks the vehicle up and gives its two pages a selection group of their own, while the
 * tabs share the group passed in by the screen. Selecting a tab clears the vehicle's newness and
 * opens its upgrade page. Alerts travel upwards: a page sets its own, and the enabled tab shows
 * one if any of its pages does.
 */
using Dova.Commands;
using Dova.Common;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine.Canvas2D;
using Dova.Inventory;
using Dova.Localization;
using Dova.Restrictions;
using Dova.UI;
using Dova.Vehicles;
using Vell;
using Vell.Utils;

namespace Dova.Garage;

/// <summary>One of the two pages of a vehicle: its upgrades or its skins.</summary>
[Path("GarageScreen")]
public abstract class VehicleTabViewModel(SelectableButtonsViewModelsGroup<VehicleTabViewModel> group)
    : SelectableButtonViewModel<VehicleTabViewModel>(group)
{
    public abstract IReadOnlyObservableVariable<bool> ShowAlert { get; }

    /// <summary>
    /// Called by the tab on enabling, before it reads ShowAlert. A page that keeps its alert
    /// current by other means can leave this empty.
    /// </summary>
    public virtual void UpdateAlertState() { }
}

public sealed class VehiclesTabViewModelFactory(InventoryStorage inventory, VehiclesDataManager vehicles, RestrictionsProcessor restrictions,
    VehiclesSkinsDataManager skins, CommandsFactory commands)
{
    /// <summary>A kind that the catalogue doesn't hold gets a tab that never opens.</summary>
    public GarageTabViewModel Create(VehicleType vehicleType, SelectableButtonsViewModelsGroup<GarageTabViewModel> tabsGroup,
        GarageScreenViewModel garageScreen)
    {
        if (!vehicles.Data.TryGetValue(vehicleType, out var vehicle))
            return new GarageTabViewModel(tabsGroup);
        // A new group for each vehicle, so choosing a page in one tab leaves the pages of the
        // others alone.
        var pages = new SelectableButtonsViewModelsGroup<VehicleTabViewModel>();
        var roadmap = new VehicleCombatPowerRoadmapViewModel(vehicle, skins, commands);
        return new GarageTabViewModel(tabsGroup, vehicle, pages,
            new VehicleUpgradeTabViewModel(vehicle, inventory, roadmap, garageScreen, pages),
            new VehicleSkinsTabViewModel(vehicle, skins, restrictions, garageScreen, pages));
    }
}

/// <summary>The tab of one vehicle.</summary>
[Path("GarageScreen")]
public sealed class GarageTabViewModel(SelectableButtonsViewModelsGroup<GarageTabViewModel> group)
    : SelectableButtonViewModel<GarageTabViewModel>(group)
{
    /// <summary>
    /// Null together with pages when the tab was made without a vehicle; OnEnable then returns
    /// before it wires any handler that uses them.
    /// </summary>
    readonly VehicleData? vehicleData;
    readonly SelectableButtonsViewModelsGroup<VehicleTabViewModel>? pages;
    readonly Subscriptions subscriptions = new();

    /// <summary>
    /// Replaces the constant false of IsUnlocked with the vehicle's own observable, so a later
    /// unlock shows here without copying.
    /// </summary>
    public GarageTabViewModel(SelectableButtonsViewModelsGroup<GarageTabViewModel> group, VehicleData vehicleData,
        SelectableButtonsViewModelsGroup<VehicleTabViewModel> pages, VehicleUpgradeTabViewModel upgrades, VehicleSkinsTabViewModel skins)
        : this(group)
    {
        (this.vehicleData, this.pages) = (vehicleData, pages);
        (UpgradeTabButton.Value, SkinsTabButton.Value) = (upgrades, skins);
        var config = vehicleData.Config;
        (VehicleType, IsUnlocked) = (config.VehicleType, vehicleData.IsUnlocked);
        (VehicleName.Value, FullName.Value) = (config.ShortName, config.FullName);
        (Icon.Value, InactiveIcon.Value) = (config.Icon, config.InactiveIcon);
    }

    public VehicleType VehicleType { get; }

    public ObservableVariable<LocalizedString> VehicleName { get; } = new();
    public ObservableVariable<LocalizedString> FullName { get; } = new();
    public ObservableVariable<Sprite?> Icon { get; } = new();
    public ObservableVariable<Sprite?> InactiveIcon { get; } = new();
    public IReadOnlyObservableVariable<bool> IsUnlocked { get; } = new ObservableVariable<bool>(false);
    public ObservableVariable<bool> ShowAlert { get; } = new(false);

    /// <summary>The first level that can be ridden with it, while levels keep it locked.</summary>
    public ObservableVariable<int> LevelRestriction { get; } = new();

    public ObservableVariable<VehicleUpgradeTabViewModel> UpgradeTabButton { get; } = new();
    public ObservableVariable<VehicleSkinsTabViewModel> SkinsTabButton { get; } = new();

    /// <summary>
    /// OpenIfSelected is called directly as well as subscribed, because a tab that is already
    /// selected has no change to report. Pages are refreshed before their alerts are followed, and
    /// the closing call then sums them up once.
    /// </summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        if (vehicleData == null)
            return;
        OpenIfSelected();
        // A restriction on passing level 3 shows 4. An unlocked vehicle, or one locked by
        // something else, shows no level.
        if (!IsUnlocked.Value && vehicleData.Config.UnlockRestriction is LevelPassedRestriction restriction)
            LevelRestriction.Value = restriction.LevelNumber + 1;
        else
            LevelRestriction.Clear();
        subscriptions.On(IsSelected, OpenIfSelected);
        foreach (var page in pages!.Group)
        {
            page.UpdateAlertState();
            subscriptions.On(page.ShowAlert, UpdateAlertState);
        }
        UpdateAlertState();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        subscriptions.Release();
    }

    /// <summary>
    /// Swallows clicks on a locked tab. Selection through the group, as TrySelectTabByType does it,
    /// doesn't pass through here.
    /// </summary>
    protected override void HandleClickCommand()
    {
        if (IsUnlocked.Value)
            base.HandleClickCommand();
    }

    /// <summary>
    /// Does nothing when the tab is being deselected. Otherwise opening the tab counts as having
    /// seen the vehicle, and the visit begins on upgrades whichever page was open before.
    /// </summary>
    void OpenIfSelected()
    {
        if (!IsSelected.Value)
            return;
        vehicleData!.IsNew.Value = false;
        pages!.Select(UpgradeTabButton.Value);
    }

    void UpdateAlertState() => ShowAlert.Value = pages!.Group.Any(page => page.ShowAlert.Value);
}
