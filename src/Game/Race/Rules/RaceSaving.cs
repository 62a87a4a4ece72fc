using Dova.Persistence;

namespace Dova.Core.Levels;

/// <summary>Nothing is saved between the start and the finish, unless the player looks away.</summary>
public sealed class RaceSaving(PersistenceManager persistence) : IRaceStartSubSystem, IRaceFinishSubSystem, IDisposable
{
    public void OnRaceStarted() => persistence.IsResting = true;

    public void OnRaceFinished(CarRaceData[] carRaceDatas) => Dispose();

    public void Dispose() => persistence.IsResting = false;
}
