/*
 * Models a floating duck out of stretched balls, facing negative z, and hands it to the scenery's
 * moving things. It is built as a separate model with the waterline at height 0, and the shift to
 * the real water level is applied when it is added. The body reaches 3 below that line.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>As tall as a house, it swims in the bay and looks back at the riders.</summary>
public static class RubberDuck
{
    public static void Add(Scenery world)
    {
        var mesh = new Model();
        var rubber = Color.Rgb(0xFFCB1F).Coat(0.6f, glow: 0.16f);
        mesh.Ball(new(0, 3.5f, 0), new(8.5f, 6.5f, 11), 20, rubber);
        mesh.Ball(new(0, 8, 9), new(3.6f, 4.4f, 3), 12, rubber);
        mesh.Ball(new(0, 13.5f, -4.5f), new(5.8f), 20, rubber);
        mesh.Ball(new(0, 12.4f, -10.2f), new(3.4f, 1.1f, 3), 12, WorldColors.Orange.Coat(0.6f, glow: 0.16f));
        foreach (var side in (float[])[-1, 1])
        {
            mesh.Ball(new(side * 7.4f, 5.2f, 1.5f), new(2, 3.4f, 6), 12, rubber.Darker(0.05f));
            mesh.Ball(new(side * 2.5f, 15.2f, -8.9f), new(1.3f, 1.6f, 1), 10, Color.White.Coat(0.7f, glow: 0.25f));
            // The pupil ends at z = -10.1 and the white at -9.9, so the dark ball just breaks
            // through.
            mesh.Ball(new(side * 2.5f, 15.2f, -9.5f), new(0.75f, 0.95f, 0.6f), 10, WorldColors.Navy.Coat(0.9f));
        }
        using (world.At(Vector3.UnitY * Ground.WaterLevel))
            world.Moving.Floats(mesh, phase: 0);
    }
}
