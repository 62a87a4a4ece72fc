using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>A stretch of track on which a car can be set down anywhere.</summary>
public record struct RespawnSegment(float Start, float End);

/// <summary>A place beside an obstacle from which a car can go on.</summary>
public record struct ObstacleRespawnPoint(float Z, float X);

/// <summary>Knows where cars can come back onto the track. Distances run along the path; both lists are sorted.</summary>
public sealed class RespawnTrack : Component
{
    public Racetrack? racetrack;
    public ObstacleRespawnPoint[] obstaclePoints = [];

    /// <summary>How far behind a crash, and how far ahead of it, a point beside an obstacle still serves.</summary>
    public float maxNearbyDistance = 20;
    public float forwardTolerance = 4;
    public float respawnBackOffset;
    public RespawnSegment[] segments = [];

    /// <summary>The place for a car that crashed at the distance. Without a safe one it is <paramref name="defaultZ"/>, and the answer false.</summary>
    public bool TryFindRespawn(float crashZ, float defaultZ, out float respawnZ, out float respawnX, FallbackMode mode) =>
        TryFindObstacleRespawn(crashZ, out respawnZ, out respawnX) || TryFindRearRespawnPoint(crashZ, defaultZ, out respawnZ, mode);

    public bool TryFindObstacleRespawn(float crashZ, out float respawnZ, out float respawnX)
    {
        (respawnZ, respawnX) = (crashZ, 0);
        var i = LastPointAtOrBefore(crashZ + forwardTolerance);
        if (i < 0 || crashZ - obstaclePoints[i].Z > maxNearbyDistance)
            return false;
        respawnZ = MathF.Max(obstaclePoints[i].Z - respawnBackOffset, 0);
        respawnX = obstaclePoints[i].X;
        return true;
    }

    public bool TryFindRearRespawnPoint(float z, float defaultPoint, out float respawnTrackPoint, FallbackMode mode)
    {
        respawnTrackPoint = defaultPoint;
        var isFound = false;
        foreach (var segment in segments)
        {
            if (segment.Start <= z && z <= segment.End)
            {
                respawnTrackPoint = z;
                return true;
            }
            if (segment.Start > z)
            {
                if (mode != FallbackMode.SkipForward)
                    break;
                respawnTrackPoint = segment.Start;
                return true;
            }
            if (mode == FallbackMode.SkipForward)
                continue;
            respawnTrackPoint = segment.End;
            isFound = true;
        }
        return isFound;
    }

    public int LastPointAtOrBefore(float z)
    {
        int low = 0, high = obstaclePoints.Length;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (obstaclePoints[middle].Z <= z)
                low = middle + 1;
            else
                high = middle;
        }
        return low - 1;
    }
}
