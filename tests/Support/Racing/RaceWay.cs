using Dova.Core.Levels;
using Weftline;

namespace Dova.Testing;

/// <summary>How far riders are over all laps, by where they are on the track.</summary>
static class RaceWay
{
    public static float Along(this CarRaceData car) => car.Car.TrackPosition.Z + (car.DistanceProgress - car.LastTrackPosition);

    /// <summary>From the start of the track to the finish of the last lap.</summary>
    public static float LengthOf(TestGame game) =>
        (game.Race.Resolve<LevelConfig>().Laps - 1) * game.Race.Resolve<Racetrack>().RacetrackLength
        + game.Race.Resolve<TrackFinish>().RacetrackRelative.position.Z;
}
