using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Injection;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Takes away the obstacles that are harder than the level.</summary>
public sealed class LevelConfigurationSystem(Racetrack racetrack, LevelConfig levelConfig) : IInitializable
{
    public void Initialize()
    {
        if (levelConfig.ObstacleDifficulty == LevelConfig.AllObstacles)
            return;
        foreach (var obstacle in racetrack.Owner.GetComponentsInChildren<IDeathObstacle>())
        {
            if (obstacle.Difficulty <= levelConfig.ObstacleDifficulty)
                continue;
            var owner = ((Component)obstacle).Owner;
            owner.SetActive(false);
            owner.GetComponentInParent<RacetrackRelative>(includeInactive: true)?.Owner.SetActive(false);
        }
    }
}
