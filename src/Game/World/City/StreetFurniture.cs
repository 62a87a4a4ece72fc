/*
 * Builds lamps, pennants, benches and kiosks as plain geometry around a local origin, so the
 * caller sets place and turn before calling. Pennants differs and takes the two ends of its line.
 * Which way a piece faces matters to whoever places it: the lamp's arm reaches towards +x, while
 * the bench and the kiosk's window face -x.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

public static class StreetFurniture
{
    /// <summary>Where the lamp's light comes from, and its colour at night.</summary>
    public static readonly Vector3 LampHead = new(3, 7.4f, 0), LampLight = new(2.6f, 1.75f, 0.95f);

    /// <summary>A lamp whose arm reaches towards +x.</summary>
    public static void Lamp(Scenery world, float glow)
    {
        var metal = Color.Rgb(0x2E3766).Coat(0.5f);
        world.Detail.Cylinder(Vector3.Zero, 0.34f, 0.9f, 7, 0, metal);
        Vector3[] bend = [new(0, 0.5f, 0), new(0, 4.5f, 0), new(0.15f, 6.6f, 0), new(1.2f, 7.7f, 0), new(2.7f, 7.8f, 0)];
        world.Detail.Tube(Curve.Through(3, bend), 0.13f, 6, metal);
        world.Detail.Box(new(3, 7.78f, 0), new(1.7f, 0.26f, 0.62f), 0.1f, metal);
        world.Detail.Box(new(3, 7.62f, 0), new(1.4f, 0.12f, 0.44f), 0, Color.Rgb(0xFFD9A0).Lamp(0.75f * glow));
        world.Detail.Box(new(0, 5.2f, 0), new(0.16f, 0.16f, 2.4f), 0, metal);
        AddBanner(world.Thin, 0.72f, Palette.Magenta);
        AddBanner(world.Thin, -0.72f, Palette.Cyan);
    }

    static void AddBanner(Model mesh, float z, Color color)
    {
        mesh.Box(new(0, 4.2f, z), new(0.07f, 1.9f, 0.82f), 0, color.Cloth());
        // The pale band is 0.02 thicker and 0.01 wider than the cloth, so its faces stand clear of
        // it instead of coinciding.
        mesh.Box(new(0, 3.6f, z), new(0.09f, 0.24f, 0.83f), 0, Palette.OffWhite.Cloth());
    }

    /// <summary>A sagging line of little flags.</summary>
    public static void Pennants(Model mesh, Vector3 from, Vector3 to)
    {
        const int flags = 20;
        Color[] colors = [Palette.Yellow, Palette.Magenta, Palette.OffWhite, Palette.Cyan, Palette.Orange];
        // The sag is a parabola: nothing at either end, and 4 * 0.9 * 0.5 * 0.5 = 0.9 in the
        // middle.
        Vector3 Place(float t) => Vector3.Lerp(from, to, t) - Vector3.UnitY * (4 * 0.9f * t * (1 - t));
        mesh.Tube([.. Enumerable.Range(0, 11).Select(i => Place(i / 10f))], 0.025f, 3, Palette.OffWhite);
        for (var i = 0; i < flags; i++)
        {
            // Each flag covers 0.12 to 0.88 of its twentieth of the line, which leaves 0.24 of a
            // slot between neighbours.
            var (left, right) = (Place((i + 0.12f) / flags), Place((i + 0.88f) / flags));
            var tip = (left + right) / 2f - Vector3.UnitY * 0.85f;
            var cloth = colors[i % colors.Length].Cloth();
            mesh.Triangle(mesh.AddVertex(left, Vector3.UnitZ, cloth), mesh.AddVertex(right, Vector3.UnitZ, cloth),
                mesh.AddVertex(tip, Vector3.UnitZ, cloth));
        }
    }

    public static void Bench(Model mesh)
    {
        mesh.Box(new(0, 0.5f, 0), new(0.6f, 0.12f, 2.2f), 0, Palette.Wood);
        mesh.Box(new(0.28f, 0.85f, 0), new(0.1f, 0.45f, 2.2f), 0, Palette.Wood);
        foreach (var z in (float[])[-0.8f, 0.8f])
            mesh.Box(new(0, 0.22f, z), new(0.5f, 0.45f, 0.12f), 0, Palette.Steel);
    }

    public static void Kiosk(Model mesh, Color color)
    {
        mesh.Box(new(0, 1.4f, 0), new(3, 2.8f, 4), 0.2f, color.Coat(0.3f));
        mesh.Box(new(-1.45f, 1.7f, 0), new(0.2f, 1.2f, 3), 0.05f, Color.Rgb(0xFFD9A0).Lamp(0.45f));
        // The awning's strips lie side by side from z = -1.86 to 1.86. Rotation comes before
        // translation, so each tilts about its own centre and drops towards -x. The odd count
        // gives both outer strips the kiosk's colour.
        for (var i = 0; i < 7; i++)
            using (mesh.At(Matrix4x4.CreateRotationZ(0.3f) * Matrix4x4.CreateTranslation(-1.6f, 2.75f, (i - 3) * 0.62f)))
                mesh.Box(Vector3.Zero, new(2f, 0.12f, 0.62f), 0f, i % 2 == 0 ? color : Palette.OffWhite);
        mesh.Box(new(0.3f, 3, 0), new(3.2f, 0.3f, 4.5f), 0.1f, Palette.OffWhite);
    }
}
