/*
 * Joins the rating rows of a vehicle with its power roadmap in one tab, and takes its alert
 * straight from the vehicle's data.
 */
using Dova.Inventory;
using Dova.UI;
using Dova.Vehicles;
using Vell;

namespace Dova.Garage;

/// <summary>The ratings of a vehicle, and the skin that raising them leads to.</summary>
public sealed class VehicleUpgradeTabViewModel(VehicleData vehicleData, InventoryStorage inventory,
    VehicleCombatPowerRoadmapViewModel roadmap, GarageScreenViewModel garageScreen,
    SelectableButtonsViewModelsGroup<VehicleTabViewModel> group) : VehicleTabViewModel(group)
{
    /// <summary>
    /// One row for each track, made once with the tab. The rows share the garage screen's two
    /// animation events, so a purchase in any row plays there.
    /// </summary>
    public ObservableCollection<UpgradeParameterViewModel> UpgradeParameters { get; } = new(vehicleData.Data.Values.Select(track =>
        new UpgradeParameterViewModel(track, inventory, garageScreen.PlayUpgradeAnimation, garageScreen.PlayLevelChangeAnimation)));

    public ObservableVariable<VehicleCombatPowerRoadmapViewModel> Roadmap { get; } = new(roadmap);

    public override IReadOnlyObservableVariable<bool> ShowAlert => vehicleData.ShowAlert;
}
