using Dova.Camera;
using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>What is seen of a car: one kind of vehicle with its rider.</summary>
public class VehicleRig : Component
{
    public CompositeCarCameraMode defaultCameraMode;

    Transform? character;

    /// <summary>A rider sits on it from now on.</summary>
    public event Action<Transform>? CharacterBound;

    /// <summary>The rider, or the rig itself while nobody rides it.</summary>
    public Transform CharacterTarget => character ?? Transform;

    /// <summary>Chooses from where the vehicle is filmed.</summary>
    public virtual void ConfigureCamera(VehicleRigCameraConfigurator configurator) => configurator.CarCameraMode = defaultCameraMode;

    public void BindCharacter(Transform? rider)
    {
        character = rider;
        CharacterBound?.Invoke(CharacterTarget);
    }
}
