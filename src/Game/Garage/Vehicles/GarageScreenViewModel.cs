/*
 * Holds the state behind the garage screen: the selected tab, the skin on the turntable with what
 * keeps it locked, and the signals that the scene plays as animations. Initialize builds the tabs
 * around one shared selection group. Each time the screen is enabled it wires its handlers, picks
 * a tab to begin on and starts noting upgrades; disabling undoes the wiring and stores the open
 * tab. Tab and page view models receive this object, and the scene reads it through
 * GarageViewModel.
 */
using Dova.Analytics;
using Dova.CombatPower;
using Dova.Commands;
using Dova.Common;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.UI;
using Dova.UI.Commands;
using Dova.Vehicles;
using Vell;
using Vell.Utils;

namespace Dova.Garage;

/// <summary>The garage's tabs, and what stands on its turntable.</summary>
[Path("GarageScreen")]
public sealed class GarageScreenViewModel : ViewModel, IInitializable
{
    /// <summary>Its name among the steps between two races.</summary>
    public const string Step = "garage";

    const string LastTabKey = "GarageScreenTab";

    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly VehiclesTabViewModelFactory tabViewModelFactory = null!;
    [Inject] readonly VehiclesDataManager vehiclesDataManager = null!;
    [Inject] readonly CombatPowerViewModelFactory combatPowerViewModelFactory = null!;

    readonly SelectableButtonsViewModelsGroup<GarageTabViewModel> tabsGroup = new();
    readonly Subscriptions subscriptions = new();
    /// <summary>
    /// Preferred by FindVehicleToUpgrade. It starts from the stored tab and then follows changes of
    /// any track's step while the screen is enabled.
    /// </summary>
    VehicleType lastUpgradedVehicleType;

    /// <summary>The tab that the next visit begins on.</summary>
    public ObservableVariable<VehicleType> OverrideInitialTabOnce { get; } = new();

    public ObservableVariable<GarageTabViewModel> SelectedTab { get; } = new();
    public ObservableVariable<GarageTabViewModel> BikesTabButton { get; } = new();
    public ObservableVariable<GarageTabViewModel> SkateboardsTabButton { get; } = new();
    public ObservableVariable<GarageTabViewModel> WingsTabButton { get; } = new();
    public ObservableVariable<GarageTabViewModel> ScootersTabButton { get; } = new();

    /// <summary>Stands for vehicles that don't exist yet.</summary>
    public ObservableVariable<GarageTabViewModel> LockedTabButton { get; } = new();

    /// <summary>
    /// Only read in this class; a change to it reruns UpdateLockedContentState while the screen is
    /// enabled.
    /// </summary>
    public ObservableVariable<VehicleSkinData> VehiclePreview { get; } = new();
    public ObservableVariable<VehiclePreviewer.TweenType> VehiclePreviewTween { get; } = new(VehiclePreviewer.TweenType.None);
    public ObservableVariable<Transform> VehiclePreviewRotator { get; } = new();

    /// <summary>Where the screen leaves room for the vehicle, 0 to 1 each way.</summary>
    public ObservableVariable<Vector2> VehicleScreenCoords { get; } = new();

    /// <summary>The skin on the turntable isn't owned.</summary>
    public ObservableVariable<bool> IsLockedContent { get; } = new();

    /// <summary>The power that unlocks the skin on the turntable, if power does.</summary>
    public ObservableVariable<int> CombatPowerRestriction { get; } = new();

    /// <summary>The first level that can be ridden in the skin on the turntable, if it waits for levels.</summary>
    public ObservableVariable<int> LevelRestriction { get; } = new();

    public ObservableVariable<CombatPowerViewModel> CombatPower { get; } = new();
    /// <summary>
    /// ShowGarageScreenCommand sets this before it opens the window, because OnEnable reports the
    /// value it finds.
    /// </summary>
    public ObservableVariable<bool> ShowContinueButton { get; } = new(false);

    public ObservableEvent TabChanged { get; } = new();
    public ObservableEvent PlayUpgradeAnimation { get; } = new();
    public ObservableEvent PlayLevelChangeAnimation { get; } = new();

    public ObservableCommand Close { get; } = new();
    public ObservableCommand Continue { get; } = new();
    public ObservableCommand<Vector2> UpdateVehicleScreenCoords { get; } = new();

    public void Initialize()
    {
        BikesTabButton.Value = tabViewModelFactory.Create(VehicleType.Bike, tabsGroup, this);
        SkateboardsTabButton.Value = tabViewModelFactory.Create(VehicleType.Skateboard, tabsGroup, this);
        WingsTabButton.Value = tabViewModelFactory.Create(VehicleType.Wing, tabsGroup, this);
        ScootersTabButton.Value = tabViewModelFactory.Create(VehicleType.Scooter, tabsGroup, this);
        LockedTabButton.Value = tabViewModelFactory.Create(VehicleType.None, tabsGroup, this);
        CombatPower.Value = combatPowerViewModelFactory.CreateForPlayer();
        // The tab is stored as the number of its enum member, so renumbering VehicleType would
        // change what existing preferences mean.
        lastUpgradedVehicleType = (VehicleType)Preferences.GetInt(LastTabKey);
    }

    /// <summary>
    /// Returns false and leaves the selection alone for None or for a type that no tab carries. It
    /// doesn't ask whether the vehicle is unlocked; that check belongs to clicks on a tab.
    /// </summary>
    public bool TrySelectTabByType(VehicleType type)
    {
        if (type == VehicleType.None || tabsGroup.Group.FirstOrDefault(tab => tab.VehicleType == type) is not { } found)
            return false;
        tabsGroup.Select(found);
        return true;
    }

    protected override void OnEnable()
    {
        subscriptions.On(Close, () => commands.Create<LeaveScreenCommand>().Execute());
        // This handler only records the click. Going on to the race is up to
        // ShowGarageScreenCommand, which waits for the same command.
        subscriptions.On(Continue, () => analytics.RaceTransition.Mark(Step, "continue_clicked"));
        subscriptions.On(ShowContinueButton, MarkContinueAvailable);
        analytics.RaceTransition.Mark(Step, "shown", ShowContinueButton.Value ? "continue_visible" : "continue_hidden");
        // Covers a button that is visible from the start; the subscription above covers one that
        // appears later.
        MarkContinueAvailable();

        // Has to come before a tab is selected below, so that ShowTab hears of that selection.
        subscriptions.On(tabsGroup.Selected, ShowTab);
        subscriptions.On(UpdateVehicleScreenCoords, coords => VehicleScreenCoords.Value = coords);
        subscriptions.On(VehiclePreview, UpdateLockedContentState);
        UpdateLockedContentState();
        // Without an override GetValue yields None, which is refused, and the search for an
        // upgradable vehicle decides instead. An override that matches no tab falls through in the
        // same way.
        if (!TrySelectTabByType(OverrideInitialTabOnce.GetValue(VehicleType.None)))
            TrySelectTabByType(FindVehicleToUpgrade());

        // Each handler captures the type of its own loop pass, so a new step on a wing's track
        // records Wing.
        foreach (var (type, vehicle) in vehiclesDataManager.Data)
            foreach (var track in vehicle.Data.Values)
                subscriptions.On(track.StepData, () => lastUpgradedVehicleType = type);
    }

    /// <summary>
    /// Clearing the override here is what limits it to a single visit. If no tab was ever shown,
    /// the stored one is left as it was.
    /// </summary>
    protected override void OnDisable()
    {
        subscriptions.Release();
        OverrideInitialTabOnce.Clear();
        if (!SelectedTab.HasValue)
            return;
        Preferences.SetInt(LastTabKey, (int)SelectedTab.Value.VehicleType);
        Preferences.Flush();
    }

    /// <summary>
    /// Runs on enabling and on each change of the button, and stays silent while the button is
    /// hidden.
    /// </summary>
    void MarkContinueAvailable()
    {
        if (ShowContinueButton.Value)
            analytics.RaceTransition.Mark(Step, "continue_available");
    }

    void ShowTab(GarageTabViewModel tab)
    {
        SelectedTab.Value = tab;
        TabChanged.Raise();
    }

    /// <summary>The one that was upgraded last, or else the first, that still has a step to buy.</summary>
    VehicleType FindVehicleToUpgrade()
    {
        // A query would have to be compiled for this type in the frame that opens the garage.
        var first = VehicleType.None;
        // One pass in catalogue order. If Skateboard and Wing both have steps left and Wing was
        // upgraded last, Skateboard is kept in first and Wing is returned when reached; if Wing is
        // at its maximum, Skateboard wins. A vehicle without tracks is skipped too, since All is
        // true for an empty sequence.
        foreach (var (type, vehicle) in vehiclesDataManager.Data)
        {
            if (!vehicle.IsUnlocked.Value || vehicle.Data.Values.All(track => track.IsMaxState.Value))
                continue;
            if (type == lastUpgradedVehicleType)
                return type;
            if (first == VehicleType.None)
                first = type;
        }
        // With nothing left to buy the result is still a real type, because TrySelectTabByType
        // would refuse None.
        return first == VehicleType.None ? VehicleType.Bike : first;
    }

    void UpdateLockedContentState()
    {
        // Null both for an empty turntable and for an owned skin, so either case clears the two
        // restrictions below.
        var locked = VehiclePreview.Value is { IsOwned.Value: false } skin ? skin.Config : null;
        IsLockedContent.Value = locked != null;
        if (locked?.UnlockRestriction is VehicleCombatPowerRestriction restriction)
            CombatPowerRestriction.Value = restriction.CombatPower;
        else
            CombatPowerRestriction.Clear();
        // The restriction names the level that must be passed, so 7 is shown as 8. Clearing in the
        // other case keeps the number of the previous skin from lingering.
        if (locked?.UnlockRestriction is LevelPassedRestriction levels)
            LevelRestriction.Value = levels.LevelNumber + 1;
        else
            LevelRestriction.Clear();
    }
}
