using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Finds the lanes in which a car that met an obstacle can pass it at the next attempt.</summary>
static class ObstaclePoints
{
    /// <summary>Cars start again so far before the obstacle; what stands within the other distance behind it counts too.</summary>
    public const float RunUp = 20, Beyond = 15;

    static readonly float[] Lanes = [0, -4, 4];

    public static ObstacleRespawnPoint[] Find(Racetrack track, RespawnSegment[] safeStretches)
    {
        Vector3[] obstacles = [.. track.Owner.GetComponentsInChildren<IDeathObstacle>(includeInactive: true)
            .Select(obstacle => ((Component)obstacle).Owner.GetComponentInParent<RacetrackRelative>(includeInactive: true))
            .OfType<RacetrackRelative>().Select(relative => relative.position).OrderBy(place => place.Z)];
        return [.. obstacles
            .Where(place => Array.Exists(safeStretches, safe => safe.Start <= place.Z - RunUp && place.Z - RunUp <= safe.End))
            .Select(place => new ObstacleRespawnPoint(place.Z, Lanes.MaxBy(lane => Room(obstacles, place.Z, lane))))];
    }

    /// <summary>Sideways from the lane to the closest obstacle.</summary>
    static float Room(Vector3[] obstacles, float z, float lane) =>
        obstacles.Where(other => other.Z > z - RunUp && other.Z < z + Beyond).Min(other => MathF.Abs(other.X - lane));
}
