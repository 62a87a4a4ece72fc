using Dova.Core.Levels;

namespace Dova.Play.Racing;

/// <summary>Notices riders who ride through each other's elbows.</summary>
sealed class ElbowWatch(CarRaceData[] cars)
{
    /// <summary>Two riders whose places differ by less share one.</summary>
    static readonly Vector3 Rider = new(0.7f, 1, 1.7f);

    /// <summary>Of all pairs together.</summary>
    public float Seconds { get; private set; }

    public void Look()
    {
        for (var i = 0; i < cars.Length; i++)
            for (var j = 0; j < i; j++)
                if (!cars[i].CarHealth.IsExploded && !cars[j].CarHealth.IsExploded && IsShared(cars[i], cars[j]))
                    Seconds += TestGame.Frame;
    }

    static bool IsShared(CarRaceData one, CarRaceData other)
    {
        var (body, way) = (one.CarController.RigidBody, other.CarController.RigidBody.Position - one.CarController.RigidBody.Position);
        var apart = Vector3.Abs(Vector3.Transform(way, Quaternion.Inverse(body.Rotation)));
        return apart.X < Rider.X && apart.Y < Rider.Y && apart.Z < Rider.Z;
    }
}
