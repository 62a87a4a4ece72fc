using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>What floats. Each lies on the water at the origin and points along z.</summary>
public static class Boats
{
    static readonly Paint Cabin = Color.Rgb(0xFFD08A).Coat(0.7f, glow: 0.3f), White = WorldColors.OffWhite.Coat(0.5f);

    public static Model Sailboat(Color color)
    {
        var mesh = Hull(1.4f, 4, 1.1f, White).Box(new(0, 5.5f, 0.4f), new(0.16f, 10, 0.16f), 0, WorldColors.Wood);
        using (mesh.At(Matrix4x4.CreateRotationY(MathF.PI / 2)))
            return mesh.Plate([new(0, 1.9f), new(0, 10.2f), new(3.4f, 1.9f)], 0.12f, 0, WorldColors.OffWhite.Lamp(0.16f))
                .Plate([new(-0.7f, 1.8f), new(-0.7f, 8.6f), new(-3.2f, 1.8f)], 0.12f, 0, color.Lamp(0.2f));
    }

    public static Model Buoy(Color color) => new Model().Cylinder(new(0, -0.3f, 0), 1.1f, 1, 8, 0, color.Coat(0.4f))
        .Loft(Footprint.Round(6), Profile.Smooth(new(0.7f, 0.7f), new(0.2f, 3.6f)), WorldColors.OffWhite)
        .Ball(new(0, 3.9f, 0), new(0.45f), 6, color.Lamp(0.6f));

    public static Model Yacht(Color color) => Hull(2.6f, 9, 2, White, color.Lamp(0.4f))
        .Box(new(0, 2.7f, -1.5f), new(3.4f, 1.4f, 8), 0, Cabin)
        .Box(new(0, 3.6f, -1.8f), new(4, 0.4f, 9.6f), 0, White)
        .Box(new(0, 4.3f, -2.5f), new(2.6f, 1.1f, 3.6f), 0.3f, White);

    public static Model Tug(Color color) => Hull(3, 8, 2.2f, color.Coat(0.4f), WorldColors.OffWhite)
        .Box(new(0, 3.8f, 1), new(3.6f, 3.4f, 4.4f), 0.25f, White)
        .Box(new(0, 4.6f, 1.2f), new(3.7f, 0.8f, 4.2f), 0, Cabin)
        .Cylinder(new(0, 2, -2.6f), 0.9f, 4.6f, 8, 0, WorldColors.Navy)
        .Cylinder(new(0, 5.2f, -2.6f), 0.95f, 0.8f, 8, 0, WorldColors.Yellow)
        .Box(new(0, 7, 1), new(0.15f, 3.4f, 0.15f), 0, White);

    /// <summary>Three masts under square sails.</summary>
    public static Model TallShip(Color color)
    {
        var mesh = Hull(4, 17, 4, Color.Rgb(0x5A3426).Coat(0.3f), color).Tube([new(0, 4, 15), new(0, 7, 25)], 0.25f, 4, WorldColors.Wood);
        foreach (var (z, height) in ((float, float)[])[(9, 23), (0, 28), (-9, 21)])
        {
            mesh.Tube([new(0, 4, z), new(0, height + 3, z)], 0.3f, 4, WorldColors.Wood)
                .Box(new(0, height + 1.5f, z - 1), new(0.1f, 1, 2), 0, color);
            for (var sail = 0; sail < 3; sail++)
                AddSail(mesh, new(0, 4.7f + (height - 6) * sail / 3, z), 7.6f - sail * 1.5f, (height - 6) / 3 - 0.5f);
        }
        return mesh;
    }

    /// <summary>Full of wind between two yards, which are braced so that it is seen from the side too.</summary>
    static void AddSail(Model mesh, Vector3 foot, float halfWidth, float height)
    {
        var cloth = Color.Rgb(0xFFF2DC).Lamp(0.17f);
        Vector2[] cut = [new(0, 0), new(height * 0.4f, 0.9f), new(height, 0)];
        using var _ = mesh.At(Matrix4x4.CreateRotationY(0.9f) * Matrix4x4.CreateTranslation(foot));
        for (var i = 0; i + 1 < cut.Length; i++)
        {
            var (low, high) = (Row(cut[i]), Row(cut[i + 1]));
            var normal = Vector3.Normalize(new Vector3(0, cut[i].Y - cut[i + 1].Y, cut[i + 1].X - cut[i].X));
            mesh.Quad(low.Left, low.Right, high.Right, high.Left, normal, cloth)
                .Quad(low.Left, low.Right, high.Right, high.Left, -normal, cloth.Darker(0.12f));
        }

        (Vector3 Left, Vector3 Right) Row(Vector2 place)
        {
            var half = halfWidth * (1 - 0.14f * place.X / height);
            return (new(-half, place.X, place.Y), new(half, place.X, place.Y));
        }
    }

    /// <summary>A swimming toy for giants.</summary>
    public static Model Flamingo()
    {
        var pink = Color.Rgb(0xFF6FA8).Coat(0.7f, glow: 0.16f);
        return new Model().Loft(Footprint.Round(12, 3), Profile.Circle(1.4f, 8), pink)
            .Sweep(Frame.Along(Curve.Through(3, new Vector3(0, 0.5f, 3), new(0, 3, 3.8f), new(0, 6, 2.6f), new(0, 8, 3.4f))),
            Profile.Circle(0.7f, 7), pink)
            .Ball(new(0, 8.1f, 3.9f), new(1, 1, 1.3f), 8, pink).Ball(new(0, 1.7f, -3.8f), new(1, 1.5f, 1), 6, pink)
            .Ball(new(0, 8.4f, 4.2f), new(1.02f, 0.22f, 0.22f), 6, WorldColors.Navy)
            .Tube([new(0, 8, 4.8f), new(0, 7.6f, 5.8f), new(0, 6.6f, 6.1f)], t => 0.6f - 0.5f * t, 7, paint: WorldColors.Navy.Coat(0.6f));
    }

    public static Model Hull(float halfWidth, float halfLength, float height, Paint paint, Paint? rim = null)
    {
        var outline = Footprint.Rounded([new(0.1f, halfLength), new(-0.1f, halfLength), new(-halfWidth * 0.8f, halfLength * 0.4f),
            new(-halfWidth * 0.8f, -halfLength * 0.85f), new(halfWidth * 0.8f, -halfLength * 0.85f), new(halfWidth * 0.8f, halfLength * 0.4f)],
            halfWidth * 0.2f);
        var hull = new Model().Loft(outline, Profile.Bevelled(0, new(-halfWidth * 0.2f, -0.8f), new(0.3f, height), new(0, height)), paint,
            capped: true);
        if (rim is { } band)
            hull.Loft(outline, Profile.Smooth(new(0.35f, height * 0.8f), new(0.4f, height)), band);
        return hull;
    }
}
