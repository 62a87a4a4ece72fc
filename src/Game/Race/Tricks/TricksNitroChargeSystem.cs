/*
 * Keeps one trick per car, indexed by the car's identity, and adds a nitro charge once that trick
 * is no longer active and counts as complete. The end is noticed by polling after each fixed step,
 * and also whenever a new trick starts, a sequence finishes or the car respawns. All these paths
 * go through PayIfEnded.
 */
using Dova.Core.Cars;
using Dova.Engine.Injection;

namespace Dova.Core.Levels;

/// <summary>Pays nitro for every trick that is completed.</summary>
public sealed class TricksNitroChargeSystem(RaceNitroSystem raceNitroSystem) : IRaceInitSubSystem, IPostFixedTickable, IDisposable
{
    CarRaceData[] carsContext = [];

    /// <summary>The trick that each car is doing.</summary>
    TrickData?[] tricksData = [];

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        (carsContext, tricksData) = (carRaceDatas, new TrickData?[carRaceDatas.Length]);
        foreach (var car in carsContext)
        {
            car.DispatchTricksController?.TrickStarted += OnTrickStarted;
            car.DispatchTricksController?.TrickSequenceFinished += StopWatching;
            car.CarRespawnTrigger.Respawned += StopWatching;
        }
    }

    public void Dispose()
    {
        foreach (var car in carsContext)
        {
            car.DispatchTricksController?.TrickStarted -= OnTrickStarted;
            car.DispatchTricksController?.TrickSequenceFinished -= StopWatching;
            car.CarRespawnTrigger.Respawned -= StopWatching;
        }
        (carsContext, tricksData) = ([], []);
    }

    public void PostFixedTick()
    {
        foreach (var car in carsContext)
            PayIfEnded(car.CarIdentityData);
    }

    /// <summary>Several frames may pass between two steps, and in them one trick may end and the next begin.</summary>
    void OnTrickStarted(CarIdentityData car, TrickData trick)
    {
        PayIfEnded(car);
        // An ended trick has just been cleared, so the new one takes its slot; one that is still
        // active keeps it.
        tricksData[car.Index] ??= trick;
    }

    void StopWatching(CarIdentityData car)
    {
        // Pay first, then forget: a trick still active at this point is dropped unpaid.
        PayIfEnded(car);
        tricksData[car.Index] = null;
    }

    void PayIfEnded(CarIdentityData car)
    {
        if (tricksData[car.Index] is not { IsTrickActive.Value: false } trick)
            return;
        // Emptied before paying, and for failed tricks too, so the next poll can't pay the same
        // trick twice.
        tricksData[car.Index] = null;
        if (trick.IsComplete)
            raceNitroSystem.AddCharge(car, new ChargeData(ChargeHolderType.Trick));
    }
}
