namespace Dova.Engine.Modelling;

/// <summary>Pipes, cables and rods.</summary>
public static class Tubes
{
    /// <summary>Of the same thickness all along.</summary>
    public static Model Tube(this Model model, IReadOnlyList<Vector3> path, float radius, int sides = 8, Paint? paint = null) =>
        model.Tube(path, _ => radius, sides, paint: paint);

    /// <summary>
    /// The radius is asked for at 0 (start) to 1 (end). Flatness squeezes the section along its second axis; up is a wish for the
    /// first one.
    /// </summary>
    public static Model Tube(this Model model, IReadOnlyList<Vector3> path, Func<float, float> radius, int sides = 8, float flatness = 1,
        Vector3? up = null, Paint? paint = null)
    {
        var frames = Frame.Along(path, up);
        var rings = new Vector3[path.Count][];
        for (var i = 0; i < rings.Length; i++)
        {
            var size = radius(i / (path.Count - 1f));
            rings[i] = new Vector3[sides];
            for (var side = 0; side < sides; side++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * side / sides);
                rings[i][side] = frames[i].Point(-sin * flatness * size, cos * size);
            }
        }
        return model.Loft(rings, creaseDegrees: 60, paint: paint);
    }

    /// <summary>A straight round bar with bevelled ends; the bevel is a share of the radius.</summary>
    public static Model Rod(this Model model, Vector3 from, Vector3 to, float radius, int sides = 10, float bevel = 0.25f,
        Paint? paint = null)
    {
        var length = Vector3.Distance(from, to);
        var step = Math.Min(radius * bevel, length * 0.3f) / length;
        Vector3[] path = [from, Vector3.Lerp(from, to, step), Vector3.Lerp(from, to, 1 - step), to];
        return model.Tube(path, t => t is 0 or 1 ? radius * (1 - bevel) : radius, sides, paint: paint);
    }
}
