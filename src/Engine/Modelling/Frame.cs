namespace Dova.Engine.Modelling;

/// <summary>A point on a path with its own axes. Right and Up may be scaled to taper a sweep.</summary>
public readonly record struct Frame(Vector3 Position, Vector3 Right, Vector3 Up, Vector3 Forward, float Distance)
{
    /// <summary>From the frame's own space into the model's.</summary>
    public Matrix4x4 Matrix => new(
        Right.X, Right.Y, Right.Z, 0,
        Up.X, Up.Y, Up.Z, 0,
        Forward.X, Forward.Y, Forward.Z, 0,
        Position.X, Position.Y, Position.Z, 1);

    /// <summary>So far from its position along its own axes.</summary>
    public Vector3 Point(float right, float up, float forward = 0) => Position + Right * right + Up * up + Forward * forward;

    /// <summary>Its axes, moved to such a point: where to put a part.</summary>
    public Matrix4x4 Place(float right, float up, float forward = 0) => Matrix with { Translation = Point(right, up, forward) };

    /// <summary>Carries the first frame's axes along the points without twisting. Up is a wish for the first one.</summary>
    public static Frame[] Along(IReadOnlyList<Vector3> points, Vector3? up = null)
    {
        var frames = new Frame[points.Count];
        var distance = 0f;
        var start = Vector3.Normalize(points[1] - points[0]);
        var carried = up ?? (MathF.Abs(start.Y) > 0.8f ? Vector3.UnitZ : Vector3.UnitY);
        for (var i = 0; i < points.Count; i++)
        {
            var forward = Vector3.Normalize(points[Math.Min(i + 1, points.Count - 1)] - points[Math.Max(i - 1, 0)]);
            carried = Vector3.Normalize(carried - forward * Vector3.Dot(carried, forward));
            if (i > 0)
                distance += Vector3.Distance(points[i], points[i - 1]);
            frames[i] = new Frame(points[i], Vector3.Cross(carried, forward), carried, forward, distance);
        }
        return frames;
    }
}
