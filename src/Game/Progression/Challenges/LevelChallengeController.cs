using Dova.Core.Levels;

namespace Dova.Challenge;

/// <summary>
/// Ends a finished challenge when its level is left, so that all of the finish still sees it. Entering a challenge leaves a level
/// too, but none that was finished as one.
/// </summary>
public sealed class LevelChallengeController(ChallengeSystem challengeSystem) : IRaceFinishSubSystem, IDisposable
{
    bool isChallengeFinished;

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
