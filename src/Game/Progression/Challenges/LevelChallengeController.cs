using Dova.Core.Levels;
using Dova.UI;

namespace Dova.Challenge;

/// <summary>
/// Ends a finished challenge when its level is left, so that all of the finish still sees it. Entering a challenge leaves a level
/// too, but none that was finished as one.
/// </summary>
public sealed class LevelChallengeController(ChallengeSystem challengeSystem, RaceScreenViewModel raceScreen)
    : IRaceInitSubSystem, IRaceFinishSubSystem, IDisposable
{
    bool isChallengeFinished;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas) => raceScreen.IsChallenge.Value = challengeSystem.IsActive;

    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        isChallengeFinished = challengeSystem.IsActive;
        challengeSystem.CountActiveChallenge();
    }

    public void Dispose()
    {
        if (isChallengeFinished)
            challengeSystem.CompleteActiveChallenge();
        isChallengeFinished = false;
    }
}
