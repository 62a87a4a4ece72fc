using Dova.Engine.Physics;
using Dova.SplineExtensions;
using Dova.Tracks;

namespace Dova.Core.Cars;

/// <summary>Rolls a ball along the rider's line: a chain of straight pieces that follows the road.</summary>
public sealed class SpherescastObstaclesSensor(AIObstacleSensorConfig config, TrackCache trackCache) : IObstaclesSensor
{
    /// <summary>Shorter pieces have no direction.</summary>
    const float ShortestWay = 1e-5f;

    /// <summary>Metres a second at which rivals come.</summary>
    const float UsualSpeed = 30;

    readonly float[] raysOriginTrackPosZCache = new float[config.RayStepsCount];
    readonly SphereSweep[] sweeps = new SphereSweep[config.RayStepsCount];
    readonly RaycastHit[] hits = new RaycastHit[config.RayStepsCount * config.MaxHits];
    readonly float rayStep = config.SensorDistance / config.RayStepsCount;

    public float CheckDistance => config.SensorDistance;

    public bool Check(Vector3 trackPosition, out Vector3 obstacleWorldPosition, out Vector3 obstacleTrackPosition)
    {
        obstacleWorldPosition = obstacleTrackPosition = Vector3.Zero;
        var place = trackPosition with { Y = trackPosition.Y + config.Radius };
        var from = trackCache.CalcWorldPos(place, out _, out _);
        for (var i = 0; i < sweeps.Length; i++)
        {
            raysOriginTrackPosZCache[i] = place.Z;
            place.Z += rayStep;
            var to = trackCache.CalcWorldPos(place, out _, out _);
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
            var z = raysOriginTrackPosZCache[step] + hits[i].Distance;
            // What he touches first may be an edge on the road's middle, and in a bend the road has turned since the piece began.
            trackCache.CalcWorldPos(new Vector3(0, 0, z), out var there, out _);
            Matrix4x4.Invert(there, out var toRoad);
            obstacleTrackPosition = Vector3.Transform(FindMiddle(hits[i].Collider!, z - trackPosition.Z), toRoad) with { Z = z };
            return true;
        }
        return false;
    }

    /// <summary>Of what moves across the road, where it will be when the rider gets there.</summary>
    static Vector3 FindMiddle(Collider obstacle, float distance) =>
        obstacle.BodyObject.GetComponent<SplineRouteAnimator>()?.FindPlace(distance / UsualSpeed) ?? obstacle.Transform.Position;
}
