/*
 * Models a sailboat and a striped balloon around a local origin, for the caller to place. The boat
 * spreads over two models of the scenery, hull and mast in Surface and sails in Thin, while the
 * balloon goes into the one it is given. The boat's origin is at the water line, with the hull
 * reaching 0.6 below it, and the balloon's is inside its envelope.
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
        // Plates are outlined in x and y. The quarter turn takes +x to -z, so the pale sail
        // spreads astern and the coloured one ahead, past the bow at z = 2.5.
        using (world.Thin.At(Matrix4x4.CreateRotationY(MathF.PI / 2)))
        {
            world.Thin.Plate([new(0, 1.9f), new(0, 10.2f), new(3.4f, 1.9f)], 0.12f, 0, Palette.OffWhite.Cloth());
            world.Thin.Plate([new(-0.7f, 1.8f), new(-0.7f, 8.6f), new(-3.2f, 1.8f)], 0.12f, 0, color.Cloth());
        }
    }

    public static void Balloon(Model mesh, float radius, Color color)
    {
        const int gores = 16;
        var shape = Profile.Smooth(new(0.16f, -1.25f), new(0.3f, -1.05f), new(0.62f, -0.7f), new(0.92f, -0.2f), new(1, 0.2f),
            new(0.85f, 0.62f), new(0.5f, 0.9f), new(0, 1));
        var footprint = Footprint.Round(gores);
        // All measures below are for a radius of 1, the basket included: at radius 5 it hangs 7.75
        // below the origin.
        using (mesh.At(Matrix4x4.CreateScale(radius)))
        {
            for (var gore = 0; gore < gores; gore++)
            {
                // Two gores share a stripe. The number of gores must be a multiple of 4, or two
                // stripes of one colour meet where the ring closes.
                var paint = (gore / 2 % 2 == 0 ? color : Palette.OffWhite).Cloth();
                // Gores share no vertices, so colours do not blend across a seam. Starting again
                // at -1 keeps the first row from joining the gore before.
                var previous = -1;
                foreach (var (position, slope) in shape)
                {
                    var row = mesh.Vertices.Count;
                    for (var edge = 0; edge < 2; edge++)
                    {
                        var normal = footprint.Points[(gore + edge) % gores].Normal;
                        mesh.AddVertex(new(normal.X * position.X, position.Y, normal.Y * position.X),
                            new(normal.X * slope.X, slope.Y, normal.Y * slope.X), paint);
                    }
                    if (previous >= 0)
                        mesh.ConnectRows(previous, row, 2);
                    previous = row;
                }
            }
            mesh.Box(new(0, -1.55f, 0), new(0.2f, 0.16f, 0.2f), 0.02f, Palette.Wood);
        }
    }
}
