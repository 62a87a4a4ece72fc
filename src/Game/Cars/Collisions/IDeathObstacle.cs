using Dova.Core.Levels;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>Wrecks a car that runs into it.</summary>
public interface IDeathObstacle : IWrecksRiders
{
    /// <summary>Levels leave out what is harder than they are.</summary>
    int Difficulty { get; set; }
}

/// <summary>A car can break through while its nitro burns.</summary>
public interface IDestructibleDeathObstacle : IDeathObstacle
{
    /// <param name="position">Of whoever breaks it.</param>
    /// <param name="speed">Its velocity.</param>
    void Destruct(Vector3 position, Vector3 speed);
}

public interface IIndestructibleDeathObstacle : IDeathObstacle;
