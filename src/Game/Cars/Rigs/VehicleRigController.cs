using Dova.Core.Levels;

namespace Dova.Core.Cars;

/// <summary>Knows which of a car's vehicles is shown, and lets that one feel what happens to the car.</summary>
public sealed class VehicleRigController(CarHealth carHealth, CarRespawnTrigger respawnTrigger)
{
    public event Action<VehicleRig>? RigChanged;

    /// <summary>One vehicle begins to turn into another.</summary>
    public event Action? TransitionStarted;

    /// <summary>None while the car is not seen.</summary>
    public VehicleRig? ActiveVehicleRig { get; private set; }

    public void Show(VehicleRig rig)
    {
        if (ActiveVehicleRig == rig)
            return;
        if (ActiveVehicleRig is { } last)
        {
            TransitionStarted?.Invoke();
            carHealth.Exploded -= last.OnDamage;
            carHealth.Recovered -= last.OnRecover;
            respawnTrigger.Respawned -= last.OnRespawn;
        }
        ActiveVehicleRig = rig;
        carHealth.Exploded += rig.OnDamage;
        carHealth.Recovered += rig.OnRecover;
        respawnTrigger.Respawned += rig.OnRespawn;
        RigChanged?.Invoke(rig);
    }
}
