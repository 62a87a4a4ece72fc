namespace Dova.Core.Gameplay.Obstacles;

/// <summary>Flies to pieces when a car breaks through.</summary>
public sealed class DestructibleFracturedDeathObstacle : DestructibleDeathObstacle
{
    public BakedFracturedObject fracturedObject = null!;

    public override void Destruct(Vector3 position, Vector3 speed)
    {
        base.Destruct(position, speed);
        fracturedObject.Destruct(position, speed);
    }
}
