using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

public static class FerrisWheel
{
    const float Radius = 36;
    const float Hub = 44;
    const int Cabins = 20;

    public static void Add(Scenery world)
    {
        var mesh = world.Surface;
        mesh.Loft(Footprint.Round(24, 20), Profile.Bevelled(0.8f, new(3, Ground.WaterLevel - 1), new(3, 1.5f), new(0, 1.5f)),
            Color.Rgb(0xE8CFC4), capped: true);

        var white = Palette.OffWhite.Coat(0.3f);
        foreach (var z in (float[])[-3f, 3f])
        {
            mesh.Tube(Ring(Radius, z), 0.55f, 6, white);
            mesh.Tube(Ring(Radius - 3, z), 0.3f, 5, Palette.Cyan.Lamp(0.5f));
            foreach (var x in (float[])[-17f, 17f])
                mesh.Tube([new(x, 1, z * 3.2f), new(x * 0.5f, Hub / 2f, z * 2.2f), new(0, Hub, z * 1.2f)], 0.95f, 6, white);
        }
        using (mesh.At(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, Hub, -5)))
            mesh.Cylinder(Vector3.Zero, 2.6f, 10, 14, 0.5f, Palette.Magenta.Coat(0.4f));

        Color[] colors = [Palette.Magenta, Palette.Yellow, Palette.Cyan, Palette.Orange];
        for (var i = 0; i < Cabins; i++)
        {
            var rim = OnRim(MathF.Tau * i / Cabins, Radius, 0f);
            mesh.Tube([new(0, Hub, 0), Vector3.Lerp(new(0, Hub, 0), rim, 0.5f), rim], 0.18f, 4, white);
            mesh.Box(rim, new(0.5f, 0.5f, 6.4f), 0.1f, white);
            mesh.Ball(rim - Vector3.UnitY * 2.4f, new(2.1f, 2, 2.1f), 8, colors[i % 4].Coat(0.5f));
        }
    }

    static Vector3[] Ring(float radius, float z) => [.. Enumerable.Range(0, 49).Select(i => OnRim(MathF.Tau * i / 48f, radius, z))];

    static Vector3 OnRim(float angle, float radius, float z) => new(MathF.Sin(angle) * radius, Hub + MathF.Cos(angle) * radius, z);
}
