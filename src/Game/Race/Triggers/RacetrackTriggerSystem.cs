/*
 * Builds one record per car, gives the same array to each trigger in the constructor, and then
 * updates the records in place, so that triggers see new positions without asking. Initialize sets
 * the starting positions and Tick moves them on.
 */
using Dova.Core.Cars;
using Dova.Engine.Injection;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Keeps where each car was and is, for everything on the track that cars pass.</summary>
public sealed class RacetrackTriggerSystem : IInitializable, ITickable
{
    readonly CarTriggerData[] carsData;

    public RacetrackTriggerSystem(IReadOnlyList<CarScope> cars, Racetrack racetrack)
    {
        carsData = [.. cars.Select(car => new CarTriggerData(car))];
        foreach (var trigger in racetrack.Owner.GetComponentsInChildren<IRaceTrackTrigger>())
            trigger.Initialize(carsData);
    }

    public void Initialize()
    {
        // Both positions start equal, so that no car seems to leap from 0 to its starting place
        // and set off what lies between.
        foreach (var car in carsData)
            car.PreviousTrackPosition = car.CurrentTrackPosition = car.TrackController.TrackPosition.Z;
    }

    public void Tick()
    {
        // The right side is read first: 12 and 13, followed by a reading of 14.5, become 13 and
        // 14.5, which leaves no gap between steps.
        foreach (var car in carsData)
            (car.PreviousTrackPosition, car.CurrentTrackPosition) = (car.CurrentTrackPosition, car.TrackController.TrackPosition.Z);
    }
}
