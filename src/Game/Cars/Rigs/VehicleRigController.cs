using Dova.CarPhysics;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Tasks;

namespace Dova.Core.Cars;

/// <summary>Keeps one of a car's vehicles on show. That one feels what happens to the car and says how it drives.</summary>
public sealed class VehicleRigController(VehicleRigView view, CarTrackController trackController, CarController carController,
    CarNitroSystem nitroSystem, IVehicleRigTransitionEffect transitionEffect, CarHealth carHealth, CarRespawnTrigger respawnTrigger)
    : IDisposable
{
    bool isInitialized;
    VehicleRig? outgoingRig;
    int transitionNumber;

    /// <summary>With none when the car has no rig of the vehicle that was asked for.</summary>
    public event Action<VehicleRig?>? RigChanged;

    /// <summary>One vehicle begins to turn into another.</summary>
    public event Action? TransitionStarted;

    /// <summary>From the start of a transition on it is the new one.</summary>
    public VehicleRig? ActiveVehicleRig { get; private set; }

    public VehicleType ActiveVehicleRigType { get; private set; }

    /// <summary>Hides all rigs. It waits for the first to be there.</summary>
    public void Initialize()
    {
        if (isInitialized || view.Rigs.Count == 0)
            return;
        foreach (var rig in view.Rigs.Values)
            rig.Owner.SetActive(false);
        view.RigBound += HandleRigBound;
        carHealth.Exploded += Fall;
        carHealth.Recovered += ResetGravity;
        isInitialized = true;
    }

    public void ChangeVehicleRig(VehicleType vehicleType, bool useTransition)
    {
        Initialize();
        if (ActiveVehicleRig != null && vehicleType == ActiveVehicleRigType)
            return;
        EndTransition();
        var (last, next) = (ActiveVehicleRig.OrNull(), view.Rigs.GetValueOrDefault(vehicleType));
        Adopt(next, next == null ? VehicleType.None : vehicleType);
        ApplyVehicleRigConfig(next?.Config);
        last?.SetEffectsActive(false);
        next?.Owner.SetActive(true);
        if (useTransition && last != null && next != null)
        {
            PlayTransitionAsync(last, next).Forget(this);
        }
        else
        {
            last?.Owner.SetActive(false);
            next?.SetEffectsActive(true);
        }
        RigChanged?.Invoke(next);
    }

    public void Dispose()
    {
        view.RigBound -= HandleRigBound;
        carHealth.Exploded -= Fall;
        carHealth.Recovered -= ResetGravity;
        transitionEffect.ForceStop();
    }

    void HandleRigBound(VehicleType type, VehicleRig rig)
    {
        if (type != ActiveVehicleRigType)
        {
            rig.Owner.SetActive(false);
            return;
        }
        Adopt(rig, type);
        EndTransition();
        rig.SetEffectsActive(true);
        RigChanged?.Invoke(rig);
    }

    void Adopt(VehicleRig? rig, VehicleType type)
    {
        if (ActiveVehicleRig is { } last)
        {
            // It won't hear of the recovery, and its rider would lie in the road for good.
            if (carHealth.IsExploded && last.IsAlive())
                last.OnRecover();
            carHealth.Exploded -= last.OnDamage;
            carHealth.Recovered -= last.OnRecover;
            respawnTrigger.Respawned -= last.OnRespawn;
            last.ReleaseCamera();
        }
        (ActiveVehicleRig, ActiveVehicleRigType) = (rig, type);
        if (rig == null)
            return;
        carHealth.Exploded += rig.OnDamage;
        carHealth.Recovered += rig.OnRecover;
        respawnTrigger.Respawned += rig.OnRespawn;
    }

    async Task PlayTransitionAsync(VehicleRig from, VehicleRig to)
    {
        var number = ++transitionNumber;
        outgoingRig = from;
        TransitionStarted?.Invoke();
        await transitionEffect.PlayTransitionAsync(from, to);
        if (number == transitionNumber)
            EndTransition();
    }

    void EndTransition()
    {
        if (outgoingRig is not { } outgoing)
            return;
        outgoingRig = null;
        transitionNumber++;
        transitionEffect.Complete();
        outgoing.OrNull()?.Owner.SetActive(false);
        ActiveVehicleRig.OrNull()?.SetEffectsActive(true);
    }

    void ApplyVehicleRigConfig(VehicleRigConfig? config)
    {
        carController.OverridePhysicsConfig(config?.PhysicsConfigOverride);
        nitroSystem.OverrideConfigData(config?.NitroConfigOverride);
        trackController.UseFreeFly = config is { UseFreeFly: true };
        ResetGravity();
    }

    /// <summary>Nothing holds a wrecked wing up.</summary>
    void Fall(DamageData damage) => carController.RigidBody.UseGravity = true;

    void ResetGravity() => carController.RigidBody.UseGravity = !trackController.UseFreeFly;
}
