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
            mesh.Tube([new(x * 1.2f, 0, z), new(x, Height, z * 0.8f)], 0.7f, 6, paint);
        foreach (var z in (float[])[-6, 6])
        {
            mesh.Box(new(0, Height * 0.45f, z), new(14, 1, 1), 0.2f, paint);
            mesh.Tube([new(-6, Height * 0.45f, z), new(6, Height, z)], 0.35f, 5, paint);
        }
        mesh.Box(new(8, Height, 0), new(64, 1.6f, 3), 0.3f, paint);
        mesh.Tube([new(-6, Height, 0), new(-2, Height + 13, 0), new(2, Height + 13, 0), new(6, Height, 0)], 0.6f, 6, paint);
        foreach (var x in (float[])[22, 38, -20])
            mesh.Tube([new(0, Height + 13, 0), new(x, Height + 0.8f, 0)], 0.18f, 4, WorldColors.OffWhite);
        mesh.Box(new(14, Height - 2.2f, 0), new(4, 2.6f, 3), 0.4f, WorldColors.OffWhite.Coat(0.5f));
        mesh.Ball(new(0, Height + 14, 0), new(0.5f), 6, Color.Rgb(0xFF2A2A).Lamp(0.8f));
    }
}
