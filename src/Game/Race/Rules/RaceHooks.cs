namespace Dova.Core.Levels;

/// <summary>Hears that a race is ready. Every hook gets the records that the race goes on keeping up to date.</summary>
public interface IRaceInitSubSystem
{
    void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas);
}

/// <summary>Hears that the riders are off.</summary>
public interface IRaceStartSubSystem
{
    void OnRaceStarted();
}

/// <summary>Hears of each rider who has finished.</summary>
public interface ICarFinishTrackSubsystem
{
    void OnCarFinish(CarRaceData carRaceData);
}

/// <summary>Hears that the player has finished, which ends the race.</summary>
public interface IRaceFinishSubSystem
{
    void OnRaceFinished(CarRaceData[] carRaceDatas);
}
