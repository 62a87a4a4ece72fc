using Dova.Vehicles;
using Vell;

namespace Dova.Garage;

/// <summary>Tells a list's entry that it has been given a skin.</summary>
public sealed class VehicleDataViewModel : ViewModel
{
    public ObservableEvent VehicleSelected { get; } = new();

    public void UpdateData(VehicleSkinData? vehicleSkinData)
    {
        if (vehicleSkinData != null)
            VehicleSelected.Raise();
    }
}
