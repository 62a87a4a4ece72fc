using Dova.Engine;
using Dova.Engine.Physics;
using Dova.SplineExtensions;
using Dova.Tracks;

namespace Dova.Core.Levels;

/// <summary>Where something that swings to and fro meets the road.</summary>
public sealed class MoverCrossing
{
    readonly SplineRouteAnimator mover;
    readonly BoxCollider box;
    readonly Matrix4x4 toRoad;

    MoverCrossing(SplineRouteAnimator mover, BoxCollider box, in TrackCacheData place)
    {
        (this.mover, this.box, Z) = (mover, box, place.Z);
        Matrix4x4.Invert(place.WorldFromSegment, out toRoad);
    }

    /// <summary>Metres along the track.</summary>
    public float Z { get; }

    public static IEnumerable<MoverCrossing> FindAll(SceneObject track, TrackCache trackCache)
    {
        foreach (var mover in track.GetComponentsInChildren<SplineRouteAnimator>())
            if (mover.Container is { } route && mover.Owner.GetComponentInChildren<BoxCollider>() is { } box
                && trackCache.TryGetNearest(route.Transform.Position, out var place))
                yield return new MoverCrossing(mover, box, place);
    }

    /// <summary>Whether a ball on the road will meet the thing; gives where the thing is then.</summary>
    public bool WillMeet(Vector3 ball, float radius, float seconds, out Vector3 thing)
    {
        thing = mover.FindPlace(seconds);
        var apart = Vector3.Transform(thing, toRoad) - ball;
        return box.IsActiveAndEnabled && MathF.Abs(apart.X) < box.Size.X / 2 + radius && apart.Y < radius && apart.Y > -radius - box.Size.Y;
    }

    /// <summary>A place in the world as seen from the road here.</summary>
    public Vector3 OnRoad(Vector3 place) => Vector3.Transform(place, toRoad) with { Z = Z };
}
