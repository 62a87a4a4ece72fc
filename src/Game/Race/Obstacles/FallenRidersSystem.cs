using Dova.CharacterMeta;
using Dova.Engine.Injection;
using Dova.Engine.Physics;

namespace Dova.Core.Levels;

/// <summary>
/// Whoever rides into a thrown rider knocks him out of his way. The bike feels nothing of it: no race depends on how somebody falls.
/// </summary>
public sealed class FallenRidersSystem : IRaceInitSubSystem, IFixedTickable
{
    /// <summary>From the middle of a bike to where it hits the trunk of somebody who lies or flies there.</summary>
    static readonly Vector3 Reach = new(0.7f, 1.2f, 1.6f);

    /// <summary>Metres a second by which a bike gains on him, or it only nudges him.</summary>
    const float SlowestHit = 8;

    /// <summary>He takes on this share of the bike's speed, and flies aside and up by so many metres a second.</summary>
    const float Share = 0.8f, Aside = 7, Upward = 4;

    CarRaceData[] cars = [];

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas) => cars = carRaceDatas;

    public void FixedTick()
    {
        foreach (var fallen in cars)
            if (fallen.CarHealth.IsExploded && fallen.Rigs.ActiveVehicleRig?.ThrownRider is { } rider)
                foreach (var car in cars)
                    if (!car.CarHealth.IsExploded)
                        Hit(car.CarController.RigidBody, rider);
    }

    static void Hit(RigidBody bike, RagdollController rider)
    {
        var trunk = rider.Bodies[0];
        var way = Vector3.Transform(trunk.Position - bike.Position, Quaternion.Inverse(bike.Rotation));
        var apart = Vector3.Abs(way);
        if (apart.X > Reach.X || apart.Y > Reach.Y || apart.Z > Reach.Z)
            return;
        var ahead = Vector3.Transform(Vector3.UnitZ, bike.Rotation);
        if (Vector3.Dot(bike.Velocity - trunk.Velocity, ahead) > SlowestHit)
            rider.Throw(bike.Velocity * Share + Vector3.Transform(new Vector3(way.X < 0 ? -Aside : Aside, Upward, 0), bike.Rotation));
    }
}
