using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A gantry that reaches out over the water at +x.</summary>
public static class HarbourCrane
{
    const float Height = 30;

    public static void Add(Scenery world, Color color)
    {
        var paint = color.Coat(0.4f);
        var mesh = world.Surface;
        foreach (var (x, z) in ((float, float)[])[(-6, -7), (6, -7), (-6, 7), (6, 7)])
            Beam(0.7f, new(x * 1.2f, 0, z), new(x, Height, z * 0.8f));
        foreach (var z in (float[])[-6, 6])
        {
            Beam(0.6f, new(-7, Height * 0.45f, z), new(7, Height * 0.45f, z));
            Beam(0.35f, new(-6, Height * 0.45f, z), new(6, Height, z));
        }
        foreach (var z in (float[])[-0.9f, 0.9f])
            Beam(0.8f, new(-24, Height, z), new(40, Height, z));
        Beam(0.61f, new(-6, Height, 0), new(-2, Height + 13, 0), new(2, Height + 13, 0), new(6, Height, 0));
        foreach (var x in (float[])[22, 38, -20])
            mesh.Tube([new(0, Height + 13, 0), new(x, Height + 0.8f, 0)], 0.18f, 4, WorldColors.OffWhite);
        mesh.Box(new(14, Height - 2.2f, 0), new(4, 2.6f, 3), 0.4f, WorldColors.OffWhite.Coat(0.5f));
        mesh.Ball(new(0, Height + 14, 0), new(0.5f), 6, Color.Rgb(0xFF2A2A).Lamp(0.8f));

        void Beam(float radius, params Vector3[] path) => mesh.LastingTube(path, _ => radius, 6, paint);
    }
}
