/*
 * Passes each crossing that the RacetrackTrigger on its object reports to the vehicle change
 * system, with a transition. It listens only while enabled, and a crossing before Initialize has
 * supplied the system does nothing.
 */
using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>Who passes it rides on with another vehicle.</summary>
[Companion(typeof(RacetrackTrigger))]
public sealed class RiderVehicleChangeTrigger : Component
{
    public VehicleType vehicleType;
    public RacetrackTrigger? trigger;

    RiderVehicleChangeSystem? vehicleChangeSystem;

    public VehicleType VehicleType => vehicleType;

    public float TrackPosition => Trigger.TrackPosition;

    /// <summary>
    /// Looked up on first use, since either OnEnable or TrackPosition may need it first; one that
    /// is already set is kept.
    /// </summary>
    RacetrackTrigger Trigger => trigger ??= GetComponent<RacetrackTrigger>()!;

    public void Initialize(RiderVehicleChangeSystem system) => vehicleChangeSystem = system;

    protected override void OnEnable() => Trigger.TriggerEntered += OnEntered;

    protected override void OnDisable() => Trigger.TriggerEntered -= OnEntered;

    void OnEntered(CarIdentityData car) => vehicleChangeSystem?.ChangeRiderVehicle(car, vehicleType, useTransition: true);
}
