using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Shapes that several things of the scenery share.</summary>
public static class Shapes
{
    /// <summary>A round body in two colours, which change after this many of its sides.</summary>
    public static void Gores(this Model mesh, int sides, ProfilePoint[] shape, Paint even, Paint odd, int width = 1)
    {
        var footprint = Footprint.Round(sides);
        for (var gore = 0; gore < sides; gore++)
        {
            var first = mesh.Vertices.Count;
            for (var row = 0; row < shape.Length; row++)
            {
                var (position, slope) = shape[row];
                for (var edge = 0; edge < 2; edge++)
                {
                    var outward = footprint.Points[(gore + edge) % sides].Normal;
                    mesh.AddVertex((outward * position.X).AtHeight(position.Y), (outward * slope.X).AtHeight(slope.Y),
                        gore / width % 2 == 0 ? even : odd);
                }
                if (row > 0)
                    mesh.ConnectRows(first + (row - 1) * 2, first + row * 2, 2);
            }
        }
    }

    /// <summary>Slopes down to all four sides from a ridge along z.</summary>
    public static void HipRoof(this Model mesh, Vector2 half, float eaves, float rise, Paint paint)
    {
        var ridge = MathF.Max(half.Y - half.X, 0.02f);
        foreach (var side in (float[])[-1, 1])
        {
            mesh.Quad(new(side * half.X, eaves, -half.Y), new(side * half.X, eaves, half.Y), new(0, eaves + rise, ridge),
                new(0, eaves + rise, -ridge), Vector3.Normalize(new(side * rise, half.X, 0)), paint);
            var normal = Vector3.Normalize(new(0, half.Y - ridge, side * rise));
            mesh.Triangle(mesh.AddVertex(new(-half.X, eaves, side * half.Y), normal, paint),
                mesh.AddVertex(new(half.X, eaves, side * half.Y), normal, paint),
                mesh.AddVertex(new(0, eaves + rise, side * ridge), normal, paint));
        }
        mesh.Box(new(0, eaves - 0.12f, 0), new(half.X * 2, 0.24f, half.Y * 2), 0, paint.Lighter(0.15f));
    }

    /// <summary>A wall across z with a round-headed opening, whose half width and height are given.</summary>
    public static void Gateway(this Model mesh, Vector2 opening, Vector3 size, Paint paint)
    {
        Vector2[] half = [new(0, opening.Y), .. Bow(opening.X, opening.Y, 12,
            fullness: 0.45f)[7..12].Select(point => new Vector2(point.X, point.Y)),
            new(opening.X, -4), new(size.X / 2, -4), new(size.X / 2, size.Y), new(0, size.Y)];
        mesh.Add(new Model().Plate(Outline.CounterClockwise(half), size.Z, 0, paint).WithMirror());
    }

    /// <summary>A closed circle about z.</summary>
    public static void Hoop(this Model mesh, Vector3 centre, float radius, float thickness, Paint paint, int steps = 32)
    {
        using (mesh.At(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(centre)))
            mesh.Loft(Footprint.Round(steps, radius), Profile.Circle(thickness, 6), paint);
    }

    /// <summary>From one side of the origin over to the other; a fullness below 1 gives it shoulders.</summary>
    public static Vector3[] Bow(float reach, float height, int steps, float fullness = 0.7f) => [.. Enumerable.Range(0, steps + 1).Select(i =>
    {
        var (sin, cos) = MathF.SinCos(MathF.PI * i / steps);
        return new Vector3(-cos * reach, MathF.Pow(MathF.Max(sin, 0), fullness) * height, 0);
    })];
}
