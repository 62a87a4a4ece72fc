/*
 * Models small sights around their own origin, which leaves placing them to the caller. Sailboat
 * takes the whole Scenery because its sails go into the Thin model and its hull into Surface; the
 * others write into whichever Model they are handed. Height 0 is the waterline for the three that
 * float, and the middle of the envelope for the balloon.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>What floats on the water and above the city.</summary>
public static class BaySights
{
    /// <summary>Stands on the water at the origin.</summary>
    public static void Sailboat(Scenery world, Color color)
    {
        var mesh = world.Surface;
        var hull = Footprint.Rounded([new(0.6f, 2.5f), new(-0.6f, 2.5f), new(-0.9f, -3), new(0.9f, -3)], 0.6f, 1);
        mesh.Loft(hull, Profile.Bevelled(0.1f, new(-0.5f, -0.6f), new(0.25f, 1.1f), new(0, 1.1f)), Palette.OffWhite.Coat(0.5f),
            capped: true);
        mesh.Box(new(0, 5.5f, 0.4f), new(0.16f, 10, 0.16f), 0, Palette.Wood);
        // Plates are drawn in x and y, so a quarter turn lays x along the boat: x = 3.4 lands at z
        // = -3.4, towards the stern, and the coloured sail's x = -3.2 points to the bow. The mast
        // stands at z = 0.4, in the gap between them.
        using (world.Thin.At(Matrix4x4.CreateRotationY(MathF.PI / 2)))
        {
            world.Thin.Plate([new(0, 1.9f), new(0, 10.2f), new(3.4f, 1.9f)], 0.12f, 0, Palette.OffWhite.Cloth());
            world.Thin.Plate([new(-0.7f, 1.8f), new(-0.7f, 8.6f), new(-3.2f, 1.8f)], 0.12f, 0, color.Cloth());
        }
    }

    public static void Buoy(Model mesh, Color color)
    {
        mesh.Cylinder(new(0, -0.3f, 0), 1.1f, 1, 8, 0.15f, color.Coat(0.4f));
        mesh.Loft(Footprint.Round(6), Profile.Smooth(new(0.7f, 0.7f), new(0.2f, 3.6f)), Palette.OffWhite);
        mesh.Ball(new(0, 3.9f, 0), new(0.45f), 6, color.Lamp(0.6f));
    }

    /// <summary>A white boat with a lit cabin, pointing along z.</summary>
    public static void Yacht(Model mesh, Color color)
    {
        var hull = Footprint.Rounded([new(0.1f, 10), new(-0.1f, 10), new(-2, 3), new(-2, -7), new(2, -7), new(2, 3)], 0.6f, 1);
        mesh.Loft(hull, Profile.Bevelled(0, new(-0.6f, -0.5f), new(0.3f, 2), new(0, 2)), Palette.OffWhite.Coat(0.5f), capped: true);
        mesh.Ledge(hull, 1.5f, 0.4f, 0.3f, color.Lamp(0.4f), bevelled: false);
        // The hull's deck is at height 2, where this box begins; the roof above it starts at 3.4,
        // where the box ends.
        mesh.Box(new(0, 2.7f, -1.5f), new(3.4f, 1.4f, 8), 0, Color.Rgb(0xFFD08A).Coat(0.7f, glow: 0.3f));
        mesh.Box(new(0, 3.6f, -1.8f), new(4, 0.4f, 9.6f), 0.15f, Palette.OffWhite.Coat(0.5f));
        mesh.Box(new(0, 4.3f, -2.5f), new(2.6f, 1.1f, 3.6f), 0.3f, Palette.OffWhite.Coat(0.5f));
    }

    public static void Balloon(Model mesh, float radius, Color color)
    {
        var shape = Profile.Smooth(new(0.16f, -1.25f), new(0.3f, -1.05f), new(0.62f, -0.7f), new(0.92f, -0.2f), new(1, 0.2f),
            new(0.85f, 0.62f), new(0.5f, 0.9f), new(0, 1));
        // The envelope is drawn for a radius of 1 and scaled, basket included: with a radius of 4
        // the basket hangs 6.2 below the origin.
        using (mesh.At(Matrix4x4.CreateScale(radius)))
        {
            mesh.Gores(16, shape, color.Lamp(0.17f), Palette.OffWhite.Lamp(0.15f), width: 2);
            mesh.Box(new(0, -1.55f, 0), new(0.2f, 0.16f, 0.2f), 0.02f, Palette.Wood);
        }
    }
}
