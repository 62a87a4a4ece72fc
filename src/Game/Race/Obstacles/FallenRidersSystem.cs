using Dova.Engine.Injection;
using Dova.Engine.Physics;

namespace Dova.Core.Levels;

/// <summary>
/// Whoever rides into a thrown rider, or into his bike, knocks it out of his way. He feels nothing of it: no race depends on how
/// somebody falls.
/// </summary>
public sealed class FallenRidersSystem : IRaceInitSubSystem, IFixedTickable
{
    /// <summary>From the middle of a bike to where it hits the trunk of somebody who lies or flies there, and the middle of a fallen bike.</summary>
    static readonly Vector3 TrunkReach = new(0.7f, 1.2f, 1.6f), BikeReach = new(1, 1.2f, 2.4f);

    /// <summary>Metres a second by which a bike gains on him, or it only nudges him.</summary>
    const float SlowestHit = 8;

    /// <summary>What is hit takes on this share of the bike's speed, and flies aside and up by so many metres a second.</summary>
    const float Share = 0.8f, Aside = 7, Upward = 4;

    CarRaceData[] cars = [];

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas) => cars = carRaceDatas;

    public void FixedTick()
    {
        foreach (var fallen in cars)
        {
            if (!fallen.CarHealth.IsExploded)
                continue;
            var (rider, bike) = (fallen.Rigs.ActiveVehicleRig?.ThrownRider, fallen.CarController.RigidBody);
            foreach (var car in cars)
            {
                if (car.CarHealth.IsExploded)
                    continue;
                if (Hit(car.CarController.RigidBody, bike, BikeReach, slowest: 0) is { } push)
                    bike.Velocity = push;
                if (rider != null && Hit(car.CarController.RigidBody, rider.Bodies[0], TrunkReach, SlowestHit) is { } knock)
                    rider.Throw(knock);
            }
        }
    }

    /// <summary>Gives the velocity with which something flies that a bike runs into.</summary>
    static Vector3? Hit(RigidBody bike, RigidBody fallen, Vector3 reach, float slowest)
    {
        var way = Vector3.Transform(fallen.Position - bike.Position, Quaternion.Inverse(bike.Rotation));
        var apart = Vector3.Abs(way);
        if (apart.X > reach.X || apart.Y > reach.Y || apart.Z > reach.Z)
            return null;
        var ahead = Vector3.Transform(Vector3.UnitZ, bike.Rotation);
        return Vector3.Dot(bike.Velocity - fallen.Velocity, ahead) > slowest
            ? bike.Velocity * Share + Vector3.Transform(new Vector3(way.X < 0 ? -Aside : Aside, Upward, 0), bike.Rotation)
            : null;
    }
}
