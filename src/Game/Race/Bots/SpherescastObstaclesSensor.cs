using Dova.Engine.Physics;
using Dova.Tracks;

namespace Dova.Core.Cars;

/// <summary>Rolls a ball along the rider's line: a chain of straight pieces that follows the road.</summary>
public sealed class SpherescastObstaclesSensor(AIObstacleSensorConfig config, TrackCache trackCache) : IObstaclesSensor
{
    /// <summary>Shorter pieces have no direction.</summary>
    const float ShortestWay = 1e-5f;

    readonly Matrix4x4[] raysTrackMatricesCache = new Matrix4x4[config.RayStepsCount];
    readonly float[] raysOriginTrackPosZCache = new float[config.RayStepsCount];
    readonly SphereSweep[] sweeps = new SphereSweep[config.RayStepsCount];
    readonly RaycastHit[] hits = new RaycastHit[config.RayStepsCount * config.MaxHits];
    readonly float rayStep = config.SensorDistance / config.RayStepsCount;

    public float CheckDistance => config.SensorDistance;

    public bool Check(Vector3 trackPosition, out Vector3 obstacleWorldPosition, out Vector3 obstacleTrackPosition)
    {
        obstacleWorldPosition = obstacleTrackPosition = Vector3.Zero;
        var place = trackPosition with { Y = trackPosition.Y + config.Radius };
        var from = trackCache.CalcWorldPos(place, out var matrix, out _);
        for (var i = 0; i < sweeps.Length; i++)
        {
            raysOriginTrackPosZCache[i] = place.Z;
            raysTrackMatricesCache[i] = matrix;
            place.Z += rayStep;
            var to = trackCache.CalcWorldPos(place, out matrix, out _);
            var way = to - from;
            var length = way.Length();
            sweeps[i] = new SphereSweep(from, config.Radius, length > ShortestWay ? way / length : Vector3.Zero, length);
            from = to;
        }
        PhysicsWorld.SphereCast(sweeps, hits, config.MaxHits, config.ObstaclesMask, config.HitTriggers);

        for (var i = 0; i < hits.Length; i++)
        {
            if (hits[i].Collider == null)
                continue;
            var step = i / config.MaxHits;
            obstacleWorldPosition = hits[i].Point;
            Matrix4x4.Invert(raysTrackMatricesCache[step], out var toSegment);
            obstacleTrackPosition = Vector3.Transform(obstacleWorldPosition, toSegment) with { Z = raysOriginTrackPosZCache[step] + hits[i].Distance };
            return true;
        }
        return false;
    }
}
