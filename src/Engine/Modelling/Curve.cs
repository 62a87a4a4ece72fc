namespace Dova.Engine.Modelling;

/// <summary>Smooth curves through points and tables.</summary>
public static class Curve
{
    /// <summary>Passes through every point, from the first to the last.</summary>
    public static Vector3[] Through(int stepsPerSpan, params IReadOnlyList<Vector3> points)
    {
        var result = new List<Vector3>();
        for (var span = 0; span < points.Count - 1; span++)
        {
            var before = points[Math.Max(span - 1, 0)];
            var after = points[Math.Min(span + 2, points.Count - 1)];
            for (var step = 0; step < stepsPerSpan; step++)
                result.Add(CatmullRom(before, points[span], points[span + 1], after, step / (float)stepsPerSpan));
        }
        result.Add(points[^1]);
        return [.. result];
    }

    /// <summary>The same in a plane.</summary>
    public static Vector2[] Through(int stepsPerSpan, params IReadOnlyList<Vector2> points) =>
        [.. Through(stepsPerSpan, [.. points.Select(p => new Vector3(p, 0))]).Select(p => new Vector2(p.X, p.Y))];

    /// <summary>Reads a value from a table of (position, value) pairs with smooth transitions.</summary>
    public static float Sample(float at, params ReadOnlySpan<(float At, float Value)> table)
    {
        if (at <= table[0].At)
            return table[0].Value;
        for (var i = 1; i < table.Length; i++)
        {
            if (at > table[i].At)
                continue;
            var t = (at - table[i - 1].At) / (table[i].At - table[i - 1].At);
            var before = table[Math.Max(i - 2, 0)].Value;
            var after = table[Math.Min(i + 1, table.Length - 1)].Value;
            return CatmullRom(before, table[i - 1].Value, table[i].Value, after, t);
        }
        return table[^1].Value;
    }

    /// <summary>0 at from, 1 at to, without corners; from may be the greater one.</summary>
    public static float SmoothStep(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    static Vector3 CatmullRom(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) => new(
        CatmullRom(a.X, b.X, c.X, d.X, t), CatmullRom(a.Y, b.Y, c.Y, d.Y, t), CatmullRom(a.Z, b.Z, c.Z, d.Z, t));

    static float CatmullRom(float a, float b, float c, float d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}
