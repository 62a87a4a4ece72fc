using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Engine.Splines;
using Dova.SplineExtensions;
using Dova.Tracks;

namespace Dova.Core.Levels;

/// <summary>Where something that goes straight across the road meets it.</summary>
public sealed class MoverCrossing
{
    /// <summary>Metres along the road by which a way across it may stray.</summary>
    const float Straying = 2;

    readonly SplineRouteAnimator mover;
    readonly BoxCollider box;
    readonly Matrix4x4 toRoad;
    readonly float width;

    MoverCrossing(SplineRouteAnimator mover, BoxCollider box, in TrackCacheData place)
    {
        (this.mover, this.box, Z) = (mover, box, place.Z);
        Matrix4x4.Invert(place.WorldFromSegment, out toRoad);
        // What points where it goes lies lengthwise across the road.
        width = mover.Alignment == AlignmentMode.SplineElement ? box.Size.Z : box.Size.X;
    }

    /// <summary>Metres along the track.</summary>
    public float Z { get; }

    public static IEnumerable<MoverCrossing> FindAll(SceneObject track, TrackCache trackCache)
    {
        foreach (var mover in track.GetComponentsInChildren<SplineRouteAnimator>())
            if (mover.Container is { } route && mover.Owner.GetComponentInChildren<BoxCollider>() is { IsTrigger: false } box
                && trackCache.TryGetNearest(route.Transform.Position, out var place) && GoesAcross(route, place.WorldFromSegment))
                yield return new MoverCrossing(mover, box, place);
    }

    public bool IsOf(Collider collider) => collider == box;

    /// <summary>Whether a ball on the road will meet the thing; gives where the thing is then.</summary>
    public bool WillMeet(Vector3 ball, float radius, float seconds, out Vector3 thing)
    {
        thing = mover.FindPlace(seconds);
        var apart = Vector3.Transform(thing, toRoad) - ball;
        return box.IsActiveAndEnabled && MathF.Abs(apart.X) < width / 2 + radius && apart.Y < radius && apart.Y > -radius - box.Size.Y;
    }

    /// <summary>A place in the world as seen from the road here.</summary>
    public Vector3 OnRoad(Vector3 place) => Vector3.Transform(place, toRoad) with { Z = Z };

    static bool GoesAcross(SplineContainer route, in Matrix4x4 worldFromRoad)
    {
        var (middle, along) = (route.Transform.Position, Vector3.Normalize(Vector3.TransformNormal(Vector3.UnitZ, worldFromRoad)));
        return route.Splines.SelectMany(spline => spline.Knots)
            .All(knot => MathF.Abs(Vector3.Dot(route.Transform.TransformPoint(knot) - middle, along)) <= Straying);
    }
}
