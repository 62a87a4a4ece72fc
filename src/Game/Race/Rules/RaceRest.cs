using Dova.Engine;
using Dova.Persistence;

namespace Dova.Core.Levels;

/// <summary>Between the start and the finish no code is compiled ahead, and nothing is saved unless the player looks away.</summary>
public sealed class RaceRest(PersistenceManager persistence) : IRaceStartSubSystem, IRaceFinishSubSystem, IDisposable
{
    public void OnRaceStarted() => persistence.IsResting = CompileAhead.IsResting = true;

    public void OnRaceFinished(CarRaceData[] carRaceDatas) => Dispose();

    public void Dispose() => persistence.IsResting = CompileAhead.IsResting = false;
}
