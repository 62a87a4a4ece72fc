using Dova.Engine;
using Weftline;

namespace Dova.Tracks;

/// <summary>The way of the followers below it, as points in the world.</summary>
public sealed class TrackFollowerPointsCache : Component
{
    public float pointStep = 4;
    public List<Vector3> points = [];

    /// <summary>One for each point, where the way leans; without them followers stand upright.</summary>
    public List<Vector3> ups = [];

    bool isDirty = true;

    public IReadOnlyList<Vector3> Points => points;

    public List<float> CumulativeDistances { get; } = [];

    public float TotalDistance { get; private set; }

    /// <summary>Lays the way onto the road, at one place across it.</summary>
    public void Follow(Racetrack racetrack, float segmentStart, float segmentEnd, float across)
    {
        points.Clear();
        ups.Clear();
        foreach (var z in Polyline.Stations(segmentStart, segmentEnd, pointStep))
        {
            points.Add(racetrack.CalcWorldPos(new Vector3(across, 0, z), out var frame, out _, out _));
            ups.Add(Vector3.TransformNormal(Vector3.UnitY, frame));
        }
        isDirty = true;
    }

    public void RecalculateCache()
    {
        if (isDirty)
            TotalDistance = Polyline.Measure(points, CumulativeDistances) ?? 0;
        isDirty = false;
    }
}
