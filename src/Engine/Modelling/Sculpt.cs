namespace Dova.Engine.Modelling;

/// <summary>Turns a distance field into a light model with exact normals.</summary>
public static class Sculpt
{
    /// <summary>Samples only x >= 0 and mirrors the result, so both halves match to the vertex.</summary>
    public static Model Symmetric(Field field, Vector3 low, Vector3 high, float cell, int triangles) =>
        Half(field, low, high, cell, triangles).WithMirror();

    /// <summary>Only the side x >= 0; triangles are still counted for both.</summary>
    public static Model Half(Field field, Vector3 low, Vector3 high, float cell, int triangles)
    {
        var raw = SurfaceNet.Extract(field, low with { X = -cell * 2.5f }, high, cell);
        var model = Simplifier.Reduce(raw.Keep(p => p.X), triangles / 2);
        model.Each((ref v) =>
        {
            if (MathF.Abs(v.Position.X) < cell * 0.2f)
                v.Position.X = 0;
        });
        return Finished(model, field, cell);
    }

    /// <summary>Samples the box from low to high in cells of that many metres, then simplifies to about so many triangles.</summary>
    public static Model Whole(Field field, Vector3 low, Vector3 high, float cell, int triangles) =>
        Finished(Simplifier.Reduce(SurfaceNet.Extract(field, low, high, cell), triangles), field, cell);

    /// <summary>Takes the normals from the body a thin part lies on, so that its cut edges do not disturb reflections.</summary>
    public static Model ShadedLike(this Model model, Field body) => model.Each((ref v) =>
    {
        var normal = Vector3.Normalize(body.Gradient(v.Position, 0.003f));
        v.Normal = Vector3.Dot(normal, v.Normal) < -0.2f ? -normal : normal;
    });

    static Model Finished(Model model, Field field, float cell)
    {
        var step = cell * 0.5f;
        return model.Each((ref v) =>
        {
            var onSeam = v.Position.X == 0;
            var gradient = field.Gradient(v.Position, step);
            v.Position -= gradient * (field(v.Position) / gradient.LengthSquared());
            v.Normal = Vector3.Normalize(field.Gradient(v.Position, step));
            if (onSeam)
                v.Position.X = 0;
        });
    }
}
