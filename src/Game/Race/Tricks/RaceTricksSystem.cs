/*
 * Sets whether tricks are available from the restrictions, unless a debug override is given, and
 * passes itself to the player's provider and to the track's trick triggers. Those triggers call
 * back into OnTrickTriggered, which filters the hits and raises TrickTriggered.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Restrictions;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Decides whether this race has tricks, and tells which car has come onto a trick ramp.</summary>
public sealed class RaceTricksSystem(IReadOnlyList<CarScope> cars, TricksDataManager tricksDataManager, Racetrack racetrack,
    RestrictionsProcessor restrictions, PlayerTricksProvider playerTricksProvider) : IInitializable
{
    const float TriggerDebounce = 0.25f;

    readonly VehicleRigController[] rigs = [.. cars.Select(car => car.Resolve<VehicleRigController>())];
    /// <summary>
    /// Runs parallel to rigs, by car index. Negative infinity lets a car's first hit through at any
    /// time.
    /// </summary>
    readonly double[] lastTriggerTime = [.. cars.Select(_ => double.NegativeInfinity)];

    public event Action<CarIdentityData>? TrickTriggered;

    public void Initialize()
    {
        tricksDataManager.IsAvailable.Value =
            tricksDataManager.DebugAvailabilityOverride ?? restrictions.IsPassed(tricksDataManager.Config.Restrictions);
        playerTricksProvider.SetRaceTricksSystem(this);
        foreach (var trigger in racetrack.Owner.GetComponentsInChildren<TrickTrigger>(includeInactive: true))
            trigger.Initialize(this);
    }

    public void OnTrickTriggered(CarIdentityData carIdentityData)
    {
        var index = carIdentityData.Index;
        // Only accepted hits are stamped, so refused ones don't prolong the wait: after a hit at
        // 10.0, one at 10.1 is dropped and one at 10.25 counts.
        if (index < 0 || index >= rigs.Length || Time.Now - lastTriggerTime[index] < TriggerDebounce
            || rigs[index].ActiveVehicleRig?.GetFeature<RigSpinTrickFeature>() == null)
            return;
        lastTriggerTime[index] = Time.Now;
        TrickTriggered?.Invoke(carIdentityData);
    }
}
