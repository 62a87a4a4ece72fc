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

    /// <summary>
    /// What is hit takes on this share of the bike's speed, and flies aside and up by so many metres a second. A rider takes on less: as
    /// fast as the bike, he would seem to be carried along on its rider's shoulders.
    /// </summary>
    const float BikeShare = 0.8f, RiderShare = 0.5f, Aside = 7, Upward = 4;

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
                if (Hit(car.CarController.RigidBody, bike, BikeReach, slowest: 0, BikeShare) is { } push)
                    bike.Velocity = push;
                if (rider != null && Hit(car.CarController.RigidBody, rider.Bodies[0], TrunkReach, SlowestHit, RiderShare) is { } knock)
                    rider.Throw(knock);
            }
        }
    }

    /// <summary>Gives the velocity with which something flies that a bike runs into. What makes way already isn't hit again.</summary>
    static Vector3? Hit(RigidBody bike, RigidBody fallen, Vector3 reach, float slowest, float share)
    {
        var turned = Quaternion.Inverse(bike.Rotation);
        var way = Vector3.Transform(fallen.Position - bike.Position, turned);
        var apart = Vector3.Abs(way);
        if (apart.X > reach.X || apart.Y > reach.Y || apart.Z > reach.Z)
            return null;
        var (side, leaves) = (way.X < 0 ? -1 : 1, Vector3.Transform(fallen.Velocity - bike.Velocity, turned));
        return -leaves.Z > slowest && leaves.X * side < Aside / 2
            ? bike.Velocity * share + Vector3.Transform(new Vector3(side * Aside, Upward, 0), bike.Rotation)
            : null;
    }
}
