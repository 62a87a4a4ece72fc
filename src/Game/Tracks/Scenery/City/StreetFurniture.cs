using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

public static class StreetFurniture
{
    /// <summary>A sagging line of little flags.</summary>
    public static void Pennants(Model mesh, Vector3 from, Vector3 to, Color[] colors)
    {
        const int flags = 20;
        AddLine(mesh, from, to);
        var facing = Vector3.Normalize(Vector3.Cross(to - from, Vector3.UnitY));
        for (var i = 0; i < flags; i++)
        {
            var (left, right) = (OnLine(from, to, (i + 0.12f) / flags), OnLine(from, to, (i + 0.88f) / flags));
            var tip = (left + right) / 2f - Vector3.UnitY * 0.85f;
            var cloth = colors[i % colors.Length].Cloth();
            mesh.Triangle(mesh.AddVertex(left, facing, cloth), mesh.AddVertex(right, facing, cloth),
                mesh.AddVertex(tip, facing, cloth.Loose(0.5f)));
        }
    }

    /// <summary>A sagging line of paper lamps.</summary>
    public static void Lanterns(Model mesh, Vector3 from, Vector3 to, Color[] colors)
    {
        const int lanterns = 11;
        AddLine(mesh, from, to);
        for (var i = 0; i < lanterns; i++)
            mesh.Ball(OnLine(from, to, (i + 0.5f) / lanterns) - Vector3.UnitY * 0.45f, new(0.36f, 0.44f, 0.36f), 7,
                colors[i % colors.Length].Lamp(0.52f));
    }

    static void AddLine(Model mesh, Vector3 from, Vector3 to) =>
        mesh.Tube([.. Enumerable.Range(0, 11).Select(i => OnLine(from, to, i / 10f))], 0.025f, 3, WorldColors.OffWhite);

    static Vector3 OnLine(Vector3 from, Vector3 to, float t) => Vector3.Lerp(from, to, t) - Vector3.UnitY * (4 * 0.9f * t * (1 - t));

    /// <summary>A cloth that is held along one edge and flies out to its end, where it has narrowed to a share of its width.</summary>
    public static void Flag(this Model mesh, Vector3 from, Vector3 to, Vector3 fly, Color color, float taper = 1, int folds = 3)
    {
        var (first, facing) = (mesh.Vertices.Count, Vector3.Normalize(Vector3.Cross(to - from, fly)));
        for (var fold = 0; fold <= folds; fold++)
        {
            var t = fold / (float)folds;
            var (cloth, inset) = (color.Cloth().Loose(t * fly.Length() * 0.3f), t * (1 - taper) / 2);
            mesh.AddVertex(Vector3.Lerp(from, to, inset) + fly * t, facing, cloth);
            mesh.AddVertex(Vector3.Lerp(to, from, inset) + fly * t, facing, cloth);
            if (fold > 0)
                mesh.ConnectRows(first + fold * 2 - 2, first + fold * 2, 2);
        }
    }

    public static void Bench(Model mesh)
    {
        mesh.Box(new(0, 0.5f, 0), new(0.6f, 0.12f, 2.2f), 0, WorldColors.Wood);
        mesh.Box(new(0.28f, 0.85f, 0), new(0.1f, 0.45f, 2.2f), 0, WorldColors.Wood);
        foreach (var z in (float[])[-0.8f, 0.8f])
            mesh.Box(new(0, 0.22f, z), new(0.5f, 0.45f, 0.12f), 0, WorldColors.Steel);
    }

    public static void Kiosk(Model mesh, Color color)
    {
        mesh.Box(new(0, 1.4f, 0), new(3, 2.8f, 4), 0.2f, color.Coat(0.3f));
        mesh.Box(new(-1.45f, 1.7f, 0), new(0.2f, 1.2f, 3), 0.05f, Color.Rgb(0xFFD9A0).Lamp(0.45f));
        for (var i = 0; i < 7; i++)
            using (mesh.At(Matrix4x4.CreateRotationZ(0.3f) * Matrix4x4.CreateTranslation(-1.6f, 2.75f, (i - 3) * 0.62f)))
                mesh.Box(Vector3.Zero, new(2f, 0.12f, 0.62f), 0f, i % 2 == 0 ? color : WorldColors.OffWhite);
        mesh.Box(new(0.3f, 3, 0), new(3.2f, 0.3f, 4.5f), 0.1f, WorldColors.OffWhite);
    }
}
