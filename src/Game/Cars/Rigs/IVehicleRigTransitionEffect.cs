namespace Dova.Core.Cars;

/// <summary>Shows one vehicle turning into another.</summary>
public interface IVehicleRigTransitionEffect
{
    Task PlayTransitionAsync(VehicleRig from, VehicleRig to);

    /// <summary>Brings a running transition to its end at once.</summary>
    void Complete();

    /// <summary>Cancels a running transition; later ones end at once.</summary>
    void ForceStop();
}
