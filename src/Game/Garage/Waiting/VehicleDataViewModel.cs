using Dova.Vehicles;
using Vell;
using Vell.Utils;

namespace Dova.Garage;

/// <summary>Tells a list's entry that it has been given a skin.</summary>
[Path("GarageScreen")]
public sealed class VehicleDataViewModel : ViewModel
{
    public ObservableEvent VehicleSelected { get; } = new();

    public void UpdateData(VehicleSkinData? vehicleSkinData)
    {
        if (vehicleSkinData != null)
            VehicleSelected.Raise();
    }
}
