namespace Dova.Core.Cars;

/// <summary>Knows which of a car's vehicles is shown.</summary>
public sealed class VehicleRigController
{
    VehicleRig? activeVehicleRig;

    public event Action<VehicleRig>? RigChanged;

    /// <summary>One vehicle begins to turn into another.</summary>
    public event Action? TransitionStarted;

    /// <summary>None while the car is not seen.</summary>
    public VehicleRig? ActiveVehicleRig => activeVehicleRig;

    public void Show(VehicleRig rig)
    {
        if (activeVehicleRig == rig)
            return;
        if (activeVehicleRig != null)
            TransitionStarted?.Invoke();
        activeVehicleRig = rig;
        RigChanged?.Invoke(rig);
    }
}
