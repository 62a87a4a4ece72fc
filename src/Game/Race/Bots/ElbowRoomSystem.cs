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
    /// <summary>Metres between two upright riders side by side, and how far apart along the road and in height they no longer are.</summary>
    const float Room = 0.95f, Length = 2.2f, Height = 1.5f;

    /// <summary>Metres of air between two who lean or drift, and how far apart in either way they surely have it.</summary>
    const float Air = 0.3f, Far = 2.8f;

    /// <summary>Metres a second, of who rides by himself and of whom the player has rammed.</summary>
    const float GivingWaySpeed = 6, ShovedSpeed = 4;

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
        if (apart.X > Far || apart.Y > Height || apart.Z > Far || one.CarHealth.IsExploded || other.CarHealth.IsExploded)
            return;
        var air = RiderShape.RoomBetween(one, other);
        var room = Math.Max(apart.X + Air - air, apart.Z < Length ? Room : 0);
        if (apart.X > room)
            return;
        // Between another and an obstacle, or the road's edge, there may be no way aside.
        if (air < Air / 2 && (place.Z < otherPlace.Z ? one : other).Controller is AIController last)
            last.FallBack();
        var side = place.X >= otherPlace.X ? 1 : -1;
        GiveWay(one, otherPlace.X + side * room, side);
        GiveWay(other, place.X - side * room, -side);
    }

    static void GiveWay(CarRaceData car, float line, int side)
    {
        if (car.Controller is not AIController rival || !car.Car.IsDestabilized && rival.IsKeptFrom(side))
            return;
        // He moves aside from where he is, not from where he was about to go: that may be beyond the other.
        var way = Math.Max(0, (car.Car.TrackPosition.X - car.Car.TargetTrackPosition.X) * side);
        car.Car.KeepBeside(line, side, way + GivingWaySpeed * Time.FixedDeltaTime);
        if (!car.Car.IsDestabilized)
            return;
        // Nothing holds him on his line: he is shoved along.
        var body = car.CarController.RigidBody;
        var outward = Vector3.TransformNormal(Vector3.UnitX * side, car.Car.CurrentTrackPoint.WorldFromSegment);
        body.Velocity += outward * Math.Max(0, ShovedSpeed - Vector3.Dot(body.Velocity, outward));
    }
}
