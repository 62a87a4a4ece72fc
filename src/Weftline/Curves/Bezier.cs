namespace Weftline;

/// <summary>A cubic curve in space: start, two control points, end.</summary>
public sealed class Bezier(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3)
{
    public readonly Vector3[] p = [p0, p1, p2, p3];

    public Vector3 GetPt(float t)
    {
        var u = 1 - t;
        return u * u * u * p[0] + 3 * u * u * t * p[1] + 3 * u * t * t * p[2] + t * t * t * p[3];
    }

    public Vector3 GetDerivative(float t)
    {
        var u = 1 - t;
        return 3 * u * u * (p[1] - p[0]) + 6 * u * t * (p[2] - p[1]) + 3 * t * t * (p[3] - p[2]);
    }

    public Vector3 GetTangent(float t) => RacetrackUtil.NormalizeOrZero(GetDerivative(t));

    /// <summary>Curve parameters spaced <paramref name="interval"/> metres apart, scaled so that one more would be the end.</summary>
    public List<float> BuildDistanceLookup(float step, float interval)
    {
        var lookup = new List<float> { 0 };
        var threshold = interval;
        var walked = 0f;
        var previous = p[0];
        for (var t = step; t < 1; t += step)
        {
            var point = GetPt(t);
            walked += Vector3.Distance(point, previous);
            if (walked >= threshold)
            {
                lookup.Add(t);
                threshold += interval;
            }
            previous = point;
        }
        // A curve shorter than one interval keeps its start alone.
        if (lookup.Count == 1)
            return lookup;
        var scale = lookup.Count / (lookup.Count + 1f) / lookup[^1];
        for (var i = 0; i < lookup.Count; i++)
            lookup[i] *= scale;
        return lookup;
    }
}
