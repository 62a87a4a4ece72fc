/*
 * Relays trick events of the player's car from objects that change with each race, so that
 * subscribers need not hook up again. Race start connects it to the player's dispatcher, a
 * RaceTricksSystem hands itself in for ramp hits, and race finish lets go of both. Each source is
 * held in a field and exchanged by one method that unsubscribes from the old before subscribing to
 * the new.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;

namespace Dova.Core.Levels;

/// <summary>The player's tricks as plain events, for those who outlive races.</summary>
public sealed class PlayerTricksProvider : IRaceInitSubSystem, IRaceFinishSubSystem
{
    IDispatchTricksController? dispatchTricksController;
    CarController? car;
    TrickData? currentTrickData;
    RaceTricksSystem? currentRaceTrickSystem;

    public event Action? TrickRampTriggered;
    public event Action? TrickStarted;

    /// <summary>With whether it succeeded.</summary>
    public event Action<bool>? TrickFinished;
    public event Action? TrickSequenceFinished;

    /// <summary>A trick that is asked for now begins at once.</summary>
    public bool IsInAir => car is { IsGrounded: false };

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        // Finishing a race leaves the watched trick subscribed, so one left over is dropped here.
        Watch(null);
        car = carRaceDatas.Player()?.CarController;
        SetDispatcher(carRaceDatas.Player()?.DispatchTricksController);
    }

    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        // Without a car, IsInAir is false.
        car = null;
        SetRaceTricksSystem(null);
        SetDispatcher(null);
    }

    public void SetRaceTricksSystem(RaceTricksSystem? system)
    {
        currentRaceTrickSystem?.TrickTriggered -= OnRampHit;
        currentRaceTrickSystem = system;
        system?.TrickTriggered += OnRampHit;
    }

    void SetDispatcher(IDispatchTricksController? dispatcher)
    {
        dispatchTricksController?.TrickStarted -= OnTrickStarted;
        dispatchTricksController?.TrickSequenceFinished -= OnSequenceFinished;
        dispatchTricksController = dispatcher;
        dispatcher?.TrickStarted += OnTrickStarted;
        dispatcher?.TrickSequenceFinished += OnSequenceFinished;
    }

    /// <summary>
    /// Follows at most one trick; null stops watching. If a new trick starts while another is still
    /// active, the older one is let go without a TrickFinished.
    /// </summary>
    void Watch(TrickData? trick)
    {
        currentTrickData?.IsTrickActive.Changed -= OnTrickActiveChanged;
        currentTrickData = trick;
        trick?.IsTrickActive.Changed += OnTrickActiveChanged;
    }

    void OnRampHit(CarIdentityData car)
    {
        if (car.IsPlayer)
            TrickRampTriggered?.Invoke();
    }

    void OnTrickStarted(CarIdentityData car, TrickData trick)
    {
        Watch(trick);
        TrickStarted?.Invoke();
    }

    void OnTrickActiveChanged(bool isActive)
    {
        if (isActive)
            return;
        // Read before Watch(null), which clears the field.
        var isComplete = currentTrickData!.IsComplete;
        Watch(null);
        TrickFinished?.Invoke(isComplete);
    }

    void OnSequenceFinished(CarIdentityData car) => TrickSequenceFinished?.Invoke();
}
