using Dova.Engine;
using Weftline;

namespace Dova.Tracks;

/// <summary>A line that winds along the track, in track space and in the world.</summary>
public sealed class TrackFollowerOffsetPointsCache : Component
{
    public float pointStep = 4;

    /// <summary>Across the road and above it, by the share of the line that is behind.</summary>
    public AnimationCurve pointXOffsetCurve = new(), pointYOffsetCurve = new();
    public float pointYOffset;

    /// <summary>In track space; their distance grows along the line.</summary>
    public List<Vector3> origins = [], offsets = [];

    bool isDirty = true;

    /// <summary>In track space.</summary>
    public List<Vector3> TrackPointsCache { get; } = [];

    /// <summary>In the world.</summary>
    public List<Vector3> Points { get; } = [];

    /// <summary>In the space of its object.</summary>
    public List<Vector3> LocalPoints { get; } = [];

    public List<float> CumulativeDistances { get; } = [];

    public float TotalDistance { get; private set; }

    /// <summary>Lays the line between two distances along the track, as its curves say.</summary>
    public void Shape(float segmentStart, float segmentEnd)
    {
        origins = [.. Polyline.Stations(segmentStart, segmentEnd, pointStep).Select(z => new Vector3(0, 0, z))];
        offsets = [.. origins.Select(origin => Numbers.InverseLerp(segmentStart, segmentEnd, origin.Z))
            .Select(share => new Vector3(pointXOffsetCurve.Evaluate(share), pointYOffsetCurve.Evaluate(share) + pointYOffset, 0))];
        isDirty = true;
    }

    public void RecalculateCache()
    {
        if (!isDirty || Owner.GetComponentInParent<Racetrack>(includeInactive: true) is not { } racetrack)
            return;
        TrackPointsCache.Clear();
        Points.Clear();
        LocalPoints.Clear();
        for (var i = 0; i < origins.Count; i++)
        {
            TrackPointsCache.Add(origins[i] + offsets.ElementAtOrDefault(i));
            Points.Add(racetrack.CalcWorldPos(TrackPointsCache[i], out _, out _, out _));
            LocalPoints.Add(Transform.InverseTransformPoint(Points[i]));
        }
        var length = Polyline.Measure(Points, CumulativeDistances);
        (TotalDistance, isDirty) = (length ?? 0, length == null);
    }

    /// <summary>The point at this distance along the track, or the middle of the two between which it lies.</summary>
    public Vector3 GetNearestTrackPoint(float z)
    {
        var points = TrackPointsCache;
        for (var i = 0; i < points.Count; i++)
            if (z <= points[i].Z)
                return i == 0 || z == points[i].Z ? points[i] : (points[i - 1] + points[i]) / 2;
        return points.Count > 0 ? points[^1] : Vector3.Zero;
    }

    protected override void OnCreate() => RecalculateCache();
}
