using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>What stands in a goods yard, along z.</summary>
public static class FreightThings
{
    static readonly Paint Iron = Color.Rgb(0x2A2E42).Coat(0.3f);

    public static void Rails(Scenery world, float length)
    {
        world.Trim.Box(new(0, 0.1f, 0), new(3.8f, 0.3f, length + 1), 0, Color.Rgb(0x5A4A48));
        foreach (var x in (float[])[-0.9f, 0.9f])
            world.Detail.Box(new(x, 0.35f, 0), new(0.16f, 0.2f, length + 0.4f), 0, WorldColors.Concrete.Coat(0.7f));
    }

    public static void Engine(Model mesh)
    {
        var yellow = WorldColors.Yellow.Coat(0.4f, glow: 0.12f);
        AddFrame(mesh);
        mesh.Box(new(0, 3.1f, 0), new(2.4f, 2.6f, 12.4f), 0.3f, yellow).Box(new(0, 3.8f, 0), new(3.2f, 4, 3.6f), 0.3f, yellow)
            .Box(new(0, 4.9f, 0), new(3.26f, 0.9f, 3.66f), 0, Color.Rgb(0xFFD08A).Lamp(0.4f))
            .Box(new(0, 2.6f, 0), new(2.5f, 0.5f, 12.5f), 0, Color.Rgb(0xE2402E))
            .Box(new(0, 3.8f, 0), new(0.7f, 0.5f, 12.7f), 0, Color.White.Lamp(0.8f));
    }

    public static void Wagon(Scenery world, Color color, bool isTank)
    {
        var paint = color.Coat(0.45f, glow: 0.08f);
        AddFrame(world.Surface);
        if (isTank)
        {
            using (world.Surface.At(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 3.4f, 0)))
                world.Surface.Loft(Footprint.Round(10), Profile.Smooth(new(0, -6.4f), new(1.7f, -5.6f), new(1.7f, 5.6f), new(0, 6.4f)), paint);
            world.Trim.Box(new(0, 3.6f, 0), new(3.5f, 3.6f, 1), 0, WorldColors.OffWhite);
            return;
        }
        world.Surface.Box(new(0, 3.5f, 0), new(3, 3.4f, 12.6f), 0, paint).Box(new(0, 5.3f, 0), new(3.3f, 0.3f, 13), 0, WorldColors.Concrete);
        foreach (var z in (float[])[-5, -2.5f, 2.5f, 5])
            world.Detail.Box(new(0, 3.5f, z), new(3.2f, 3.3f, 0.3f), 0, paint.Darker(0.3f));
    }

    public static void Silos(Model mesh, float height, Color band)
    {
        foreach (var z in (float[])[-10.4f, 0, 10.4f])
            using (mesh.At(0, 0, z))
                mesh.Loft(Footprint.Round(12), Profile.Bevelled(0, new(5, 0), new(5, height), new(0, height + 3.4f)), Color.Rgb(0xD4DAE0)
                    .Coat(0.5f))
                    .Loft(Footprint.Round(12), Profile.Smooth(new(5.1f, height - 5), new(5.1f, height - 2)), band.Lamp(0.15f));
        mesh.Box(new(0, height + 3.8f, 0), new(2, 1.8f, 25), 0, WorldColors.Steel);
    }

    static void AddFrame(Model mesh)
    {
        mesh.Box(new(0, 1.55f, 0), new(2.9f, 0.5f, 13.6f), 0, Iron);
        foreach (var z in (float[])[-4.4f, 4.4f])
            mesh.Box(new(0, 0.85f, z), new(2.3f, 0.9f, 3), 0, Iron);
    }
}
