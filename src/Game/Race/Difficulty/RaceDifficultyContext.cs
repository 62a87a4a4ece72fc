using Dova.Core.Levels;

namespace Dova.Core.Difficulty;

/// <summary>Holds on to the rivals that a race began with, whatever changes meanwhile.</summary>
public sealed class RaceDifficultyContext(IRaceDifficultySetupProvider setupProvider) : IRaceInitSubSystem
{
    public RaceDifficultySetup? Setup { get; private set; }

    public RaceDifficultySetup ResolveSetup() => Setup ??= setupProvider.Resolve();

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas) => ResolveSetup();
}

/// <summary>Tells the difficulty how the player did.</summary>
public sealed class WinRateRaceResultRecorder(RaceDifficultyContext raceDifficultyContext, DifficultyManager difficultyManager) : IRaceFinishSubSystem
{
    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        if (raceDifficultyContext.ResolveSetup().ShouldUpdateWinRate)
            difficultyManager.ProcessPlayerRaceResult(carRaceDatas.Player()!.PlaceIndex);
    }
}
