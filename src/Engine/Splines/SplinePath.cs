namespace Dova.Engine.Splines;

/// <summary>One way over several splines, measured once. Its parameter runs from 0 to 1 evenly with the distance.</summary>
public sealed class SplinePath
{
    const int StepsPerSpan = 32;

    readonly List<(Spline Spline, int Span, float T)> places = [];
    readonly List<float> distances = [];

    /// <summary>Between two splines it jumps.</summary>
    public SplinePath(params ReadOnlySpan<Spline> splines)
    {
        foreach (var spline in splines)
            for (var span = 0; span < spline.SpanCount; span++)
                for (var step = 0; step <= StepsPerSpan; step++)
                {
                    var t = (float)step / StepsPerSpan;
                    if (step > 0)
                        Length += Vector3.Distance(spline.PointAt(span, places[^1].T), spline.PointAt(span, t));
                    places.Add((spline, span, t));
                    distances.Add(Length);
                }
    }

    /// <summary>In the units of its knots.</summary>
    public float Length { get; }

    /// <summary>The tangent is a unit vector, or zero on a path without length; up is the upright across it.</summary>
    public (Vector3 Position, Vector3 Tangent, Vector3 Up) Evaluate(float t)
    {
        if (places.Count == 0)
            return (Vector3.Zero, Vector3.Zero, Vector3.UnitY);
        var distance = Numbers.Clamp01(t) * Length;
        var found = distances.BinarySearch(distance);
        var next = Math.Clamp(found < 0 ? ~found : found, 1, places.Count - 1);
        if (places[next].T == 0)
            next++;
        var (spline, span, to) = places[next];
        var from = places[next - 1].T;
        var at = Numbers.Lerp(from, to, Numbers.InverseLerp(distances[next - 1], distances[next], distance));
        const float Near = 0.5f / StepsPerSpan;
        var tangent = Vectors.Normalize(spline.PointAt(span, at + Near) - spline.PointAt(span, at - Near));
        var up = Vectors.Normalize(Vectors.ProjectOnPlane(Vector3.UnitY, tangent));
        return (spline.PointAt(span, at), tangent, up == Vector3.Zero ? -Vector3.UnitZ : up);
    }
}
