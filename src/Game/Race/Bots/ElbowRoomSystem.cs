using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Core.Levels;

/// <summary>
/// Rivals leave whoever rides beside them room for his elbows: the cars' bodies are narrower than what is seen of them, and who has
/// just come back has none for the others. The player gives way to nobody, and no rival moves over to where he would hit an obstacle.
/// </summary>
public sealed class ElbowRoomSystem : IRaceInitSubSystem, IFixedTickable
{
    /// <summary>Metres between two upright riders side by side, and how far apart along the road and in height they no longer are.</summary>
    const float Room = 0.95f, Length = 2.2f, Height = 1.5f;

    /// <summary>Metres of air between two who lean or drift, and how far apart in either way they surely have it.</summary>
    const float Air = 0.3f, Far = 2.8f;

    /// <summary>Closer to one line than this, two would take turns at which side each gives way to.</summary>
    const float SameLine = 0.1f;

    /// <summary>Metres a second, of who rides by himself and of whom the player has rammed.</summary>
    const float GivingWaySpeed = 9, ShovedSpeed = 7;

    /// <summary>Metres a second by which he takes back where he was about to go: at once, it would jerk his bike round.</summary>
    const float TurningBackSpeed = 20;

    /// <summary>Slower than this nobody has to brake for another.</summary>
    const float Rolling = 10;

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
        var last = IsBehind(one, other) ? one : other;
        if (air < Air / 2 && last.CarController.Speed > Rolling)
            (last.Controller as AIController)?.FallBack();
        var side = apart.X > SameLine ? Math.Sign(place.X - otherPlace.X) : other.CarIdentityData.IsPlayer ? FreeSide(other, room) : 1;
        GiveWay(one, otherPlace.X + side * room, side, air < Air);
        GiveWay(other, place.X - side * room, -side, air < Air);
    }

    /// <summary>Where a rival on the player's line gets out of his way: not where he is going, nor beyond the road's edge.</summary>
    static int FreeSide(CarRaceData player, float room)
    {
        var here = player.Car.TrackPosition.X;
        var side = player.Car.TargetTrackPosition.X > here + SameLine ? -1 : 1;
        return player.Car.IsInBand(here + side * room) ? side : -side;
    }

    /// <summary>By their bodies: places along the track come in steps of half a metre.</summary>
    static bool IsBehind(CarRaceData one, CarRaceData other) =>
        Vector3.Dot(one.CarController.RigidBody.Position - other.CarController.RigidBody.Position, other.Car.TrackForward) < 0;

    static void GiveWay(CarRaceData car, float line, int side, bool isClose)
    {
        if (car.CarIdentityData.IsPlayer)
            return;
        // He moves aside from where he is, not from where he was about to go: that may be beyond the other.
        var here = car.Car.TrackPosition.X;
        var way = Math.Clamp((here - car.Car.TargetTrackPosition.X) * side, 0, TurningBackSpeed * Time.FixedDeltaTime);
        if (car.Car.IsDestabilized || car.Controller is not AIController rival || !rival.IsKeptFrom(side))
            car.Car.KeepBeside(line, side, way + GivingWaySpeed * Time.FixedDeltaTime);
        else if (isClose)
            car.Car.KeepBeside(here, side, way);
        if (!car.Car.IsDestabilized)
            return;
        // Nothing holds him on his line: he is shoved along.
        var body = car.CarController.RigidBody;
        var outward = Vector3.TransformNormal(Vector3.UnitX * side, car.Car.CurrentTrackPoint.WorldFromSegment);
        body.Velocity += outward * Math.Max(0, ShovedSpeed - Vector3.Dot(body.Velocity, outward));
    }
}
