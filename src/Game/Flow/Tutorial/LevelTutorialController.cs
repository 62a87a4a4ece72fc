/*
 * Passes the stages of a race on to the tutorial controller as one state: Initialized, Started,
 * Finished, and Idle on disposal. It keeps nothing itself, so the states follow in the order in
 * which it is called.
 */
using Dova.Core.Levels;

namespace Dova.Tutorial;

/// <summary>Tells the tutorials how far the race is.</summary>
public sealed class LevelTutorialController(TutorialController tutorialController)
    : IRaceInitSubSystem, IRaceStartSubSystem, IRaceFinishSubSystem, IDisposable
{
    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas) =>
        tutorialController.UpdateRaceState(TutorialRaceState.Initialized);

    public void OnRaceStarted() => tutorialController.UpdateRaceState(TutorialRaceState.Started);

    public void OnRaceFinished(CarRaceData[] carRaceDatas) => tutorialController.UpdateRaceState(TutorialRaceState.Finished);

    /// <summary>
    /// Without this the tutorial controller would keep the last state that a race reported.
    /// </summary>
    public void Dispose() => tutorialController.UpdateRaceState(TutorialRaceState.Idle);
}
