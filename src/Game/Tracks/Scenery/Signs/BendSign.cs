using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

public enum BendSignShape { Board, Neon, Plank, Surfboard, Disc }

/// <summary>What points the way around a theme's bends.</summary>
public sealed record BendSign
{
    const float Middle = 2.1f;

    public BendSignShape Shape;
    public Color Board = Color.Rgb(0xFFB81F);
    public Color Arrow = WorldColors.Navy;

    /// <summary>Of the arrow, so that it is read at night too.</summary>
    public float Glow => Shape == BendSignShape.Neon ? 0.53f : 0.23f;

    /// <summary>Stands on the origin, faces riders and points to the right.</summary>
    public void Add(Model mesh)
    {
        if (Shape != BendSignShape.Surfboard)
            mesh.Box(new(0, 0.4f, 0.1f), new(0.3f, 1.4f, 0.2f), 0, WorldColors.Steel);
        using (mesh.At(Matrix4x4.CreateRotationZ(-MathF.PI / 2) * Matrix4x4.CreateTranslation(0, Middle, 0)))
            if (Shape == BendSignShape.Neon)
                AddNeon(mesh);
            else
                AddBoard(mesh);
    }

    /// <summary>Two arrows of light, one behind the other.</summary>
    void AddNeon(Model mesh)
    {
        foreach (var (kind, along, color) in ((int, float, Color)[])[(0, 0.55f, Arrow), (1, -0.35f, Board)])
            using (mesh.At(0, along, 0))
                mesh.LastingPlate(Outline.Chevron(2.5f, 1.5f, 0.42f), 0.16f, 0, color.Lamp(Glow), kind);
    }

    /// <summary>Up is the way that the arrow points.</summary>
    void AddBoard(Model mesh)
    {
        Vector2[] outline = Shape switch
        {
            BendSignShape.Plank => [new(-1, -1.5f), new(1, -1.5f), new(1, 0.7f), new(0, 1.7f), new(-1, 0.7f)],
            BendSignShape.Surfboard => [.. Outline.Polygon(1, 12).Select(corner => new Vector2(corner.X * 2.1f, corner.Y * 0.95f))],
            BendSignShape.Disc => Outline.Polygon(1.35f, 26),
            _ => [new(-1.25f, -1.35f), new(1.25f, -1.35f), new(1.25f, 1.35f), new(-1.25f, 1.35f)],
        };
        var paint = Board.Coat(0.3f, glow: Glow);
        mesh.Plate(outline, 0.22f, 0.05f, paint);
        using (mesh.At(0, 0, -0.12f))
            mesh.LastingPlate(Outline.Chevron(1.5f, 1.1f, 0.5f), 0.08f, 0, Arrow.Coat(0.3f, glow: Glow));
    }
}
