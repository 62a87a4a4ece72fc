using Dova.Core.Levels;
using Dova.Engine.Physics;
using Dova.Tracks;
using Weftline;

namespace Dova.Core.Cars;

/// <summary>
/// Rolls a ball along the rider's line: a chain of straight pieces that follows the road. What swings across it he sees where it will be
/// when he gets there.
/// </summary>
public sealed class SpherescastObstaclesSensor(AIObstacleSensorConfig config, TrackCache trackCache, Racetrack racetrack) : IObstaclesSensor
{
    /// <summary>Shorter pieces have no direction.</summary>
    const float ShortestWay = 1e-5f;

    /// <summary>Metres a second at which rivals come.</summary>
    const float UsualSpeed = 30;

    readonly float[] raysOriginTrackPosZCache = new float[config.RayStepsCount];
    readonly SphereSweep[] sweeps = new SphereSweep[config.RayStepsCount];
    readonly RaycastHit[] hits = new RaycastHit[config.RayStepsCount * config.MaxHits];
    readonly float rayStep = config.SensorDistance / config.RayStepsCount;
    readonly MoverCrossing[] crossings = [.. MoverCrossing.FindAll(racetrack.Owner, trackCache)];

    public float CheckDistance => config.SensorDistance;

    public bool Check(Vector3 trackPosition, out Vector3 obstacleWorldPosition, out Vector3 obstacleTrackPosition)
    {
        var place = trackPosition with { Y = trackPosition.Y + config.Radius };
        var isFound = FindStanding(place, out obstacleWorldPosition, out obstacleTrackPosition);
        foreach (var crossing in crossings)
        {
            var ahead = crossing.Z - place.Z;
            if (ahead <= 0 || ahead > config.SensorDistance || isFound && crossing.Z > obstacleTrackPosition.Z
                || !crossing.WillMeet(place, config.Radius, ahead / UsualSpeed, out var thing))
                continue;
            (isFound, obstacleWorldPosition, obstacleTrackPosition) = (true, thing, crossing.OnRoad(thing));
        }
        return isFound;
    }

    bool FindStanding(Vector3 place, out Vector3 obstacleWorldPosition, out Vector3 obstacleTrackPosition)
    {
        obstacleWorldPosition = obstacleTrackPosition = Vector3.Zero;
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
            if (hits[i].Collider is not { } obstacle || IsWatched(obstacle))
                continue;
            obstacleWorldPosition = hits[i].Point;
            var z = raysOriginTrackPosZCache[i / config.MaxHits] + hits[i].Distance;
            // What he touches first may be an edge on the road's middle, and in a bend the road has turned since the piece began.
            trackCache.CalcWorldPos(new Vector3(0, 0, z), out var there, out _);
            Matrix4x4.Invert(there, out var toRoad);
            obstacleTrackPosition = Vector3.Transform(obstacle.Transform.Position, toRoad) with { Z = z };
            return true;
        }
        return false;
    }

    bool IsWatched(Collider obstacle)
    {
        foreach (var crossing in crossings)
            if (crossing.IsOf(obstacle))
                return true;
        return false;
    }
}
