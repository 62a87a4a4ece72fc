using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Core.Levels;

/// <summary>
/// Rivals leave whoever rides beside them room for his elbows: the cars' bodies are narrower than what is seen of them, and who has
/// just come back has none for the others. The player gives way to nobody, and a rival rather rubs elbows than hits an obstacle.
/// </summary>
public sealed class ElbowRoomSystem : IRaceInitSubSystem, IFixedTickable
{
    /// <summary>Metres between two riders side by side, and how far apart along the road and in height they no longer are.</summary>
    const float Room = 0.95f, Length = 2.2f, Height = 1.5f;

    /// <summary>Metres a second.</summary>
    const float GivingWaySpeed = 6;

    CarRaceData[] cars = [];

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas) => cars = carRaceDatas;

    public void FixedTick()
    {
        for (var i = 0; i < cars.Length; i++)
            for (var j = 0; j < i; j++)
                KeepApart(cars[i], cars[j]);
    }

    static void KeepApart(CarRaceData one, CarRaceData other)
    {
        var (place, otherPlace) = (one.Car.TrackPosition, other.Car.TrackPosition);
        var apart = Vector3.Abs(place - otherPlace);
        if (apart.X > Room || apart.Y > Height || apart.Z > Length || one.CarHealth.IsExploded || other.CarHealth.IsExploded)
            return;
        var side = place.X >= otherPlace.X ? 1 : -1;
        GiveWay(one, otherPlace.X, side);
        GiveWay(other, place.X, -side);
    }

    static void GiveWay(CarRaceData car, float neighbour, int side)
    {
        if (car.Controller is not AIController { IsAvoidingObstacle: true })
            car.Car.KeepBeside(neighbour + side * Room, side, GivingWaySpeed * Time.FixedDeltaTime);
    }
}
