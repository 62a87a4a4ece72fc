namespace Dova.Engine.Modelling;

/// <summary>Bakes how much of the sky each vertex sees past its surroundings.</summary>
public static class Occlusion
{
    const int Rays = 72;

    static readonly Vector3[] directions = Hemisphere(Rays);

    /// <summary>Things beyond the reach in metres throw no shade. Glass and lamps are left out.</summary>
    public static Model WithOcclusion(this Model model, float reach = 0.5f, params ReadOnlySpan<Model> surroundings)
    {
        var tree = new TriangleTree([model, .. surroundings]);
        Parallel.For(0, model.Vertices.Count, i =>
        {
            ref var vertex = ref model.Span[i];
            if (vertex.Finish.Roughness <= Finish.Glass.Roughness || vertex.Finish.Glow > 0)
                return;
            var normal = vertex.Normal;
            var (side, other) = Axes(normal);
            var origin = vertex.Position + normal * (reach * 0.008f);
            var open = 0f;
            foreach (var direction in directions)
            {
                var distance = tree.Distance(origin, side * direction.X + other * direction.Y + normal * direction.Z, reach);
                open += distance >= reach ? 1 : MathF.Sqrt(distance / reach) * 0.9f;
            }
            vertex.Openness = open / Rays;
        });
        return model;
    }

    /// <summary>Directions around +z, denser where light counts more; all weigh the same.</summary>
    public static Vector3[] Hemisphere(int count)
    {
        const float goldenAngle = 2.3999632f;
        var result = new Vector3[count];
        for (var i = 0; i < count; i++)
        {
            var share = (i + 0.5f) / count;
            var (sin, cos) = MathF.SinCos(i * goldenAngle);
            result[i] = new Vector3(new Vector2(cos, sin) * MathF.Sqrt(share), MathF.Sqrt(1 - share));
        }
        return result;
    }

    /// <summary>Two axes at right angles to a normal.</summary>
    public static (Vector3 Side, Vector3 Other) Axes(Vector3 normal)
    {
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX, normal));
        return (side, Vector3.Cross(normal, side));
    }
}
