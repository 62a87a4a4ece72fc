/*
 * Turns drift mode on for cars that pass the start of a stretch, and off when they pass its end.
 * Initialize stores the shared car array, whose positions RacetrackTriggerSystem moves on in its
 * Tick, and OnLateUpdate compares them with both edges. Until Initialize is called the array is
 * empty and nothing happens.
 */
using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>Cars drift from its start to its end.</summary>
public sealed class DriftArea : RacetrackArea, IRaceTrackTrigger
{
    /// <summary>Above 0 it replaces the car's own.</summary>
    public float overrideMaxDriftAngle;

    CarTriggerData[] trackCars = [];
    float driftEndTrackPosition;

    public void Initialize(CarTriggerData[] cars) => trackCars = cars;

    protected override void OnCreate() => driftEndTrackPosition = position + length;

    protected override void OnLateUpdate()
    {
        // An edge is passed when it lies between the two positions: with a start at 100, a step
        // from 99.5 to 100.2 enters.
        foreach (var car in trackCars)
            if (car.PreviousTrackPosition <= position && position <= car.CurrentTrackPosition)
                Enter(car);
            else if (car.PreviousTrackPosition <= driftEndTrackPosition && driftEndTrackPosition <= car.CurrentTrackPosition)
                car.CarController.DeactivateDriftMode();
    }

    void Enter(CarTriggerData car)
    {
        if (overrideMaxDriftAngle > 0)
            car.CarController.MaxDriftAngle = overrideMaxDriftAngle;
        if (car.CarIdentityData.IsPlayer)
            Haptics.Play(HapticPreset.SoftImpact);
        car.CarController.ActivateDriftMode();
    }
}
