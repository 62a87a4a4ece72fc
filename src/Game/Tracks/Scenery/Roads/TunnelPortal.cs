/*
 * Models a tunnel's front in the space of the given frame: a flat face around the opening, an
 * outer rim with depth, a glowing arch and a sign board. The outlines describe the left half, from
 * foot to crown, and are mirrored for the right.
 */
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>The front of a tunnel: what is seen of it from the road.</summary>
public static class TunnelPortal
{
    /// <summary>Faces back along the road; an exit is the same, turned about.</summary>
    public static void Add(Scenery world, Frame frame, float edge, Theme theme)
    {
        using var _ = world.At(frame.Matrix);
        // Both outlines need the same number of points, as the loop joins them index by index.
        var inside = new Vector2[] { new(-edge + 0.3f, 0), new(-edge + 0.5f, 2.8f), new(-edge + 1.5f, 5.6f), new(-edge * 0.62f, 8),
            new(-edge * 0.3f, 9.4f), new(0, 9.7f) };
        var outside = new Vector2[] { new(-edge - 3, 0), new(-edge - 3, 4), new(-edge - 3, 9), new(-edge, 13.5f),
            new(-edge * 0.4f, 13.5f), new(0, 13.5f) };
        foreach (var side in (float[])[1, -1])
            for (var i = 0; i + 1 < inside.Length; i++)
            {
                Vector3 At(Vector2 point, float z) => new(point.X * side, point.Y, z);
                world.Surface.Quad(At(inside[i], -0.5f), At(inside[i + 1], -0.5f), At(outside[i + 1], -0.5f), At(outside[i], -0.5f),
                    -Vector3.UnitZ, WorldColors.RoyalBlue.Coat(0.4f));
                world.Surface.Quad(At(outside[i], -0.5f), At(outside[i + 1], -0.5f), At(outside[i + 1], 1), At(outside[i], 1),
                    Vector3.Normalize(new Vector3(-side, 0.6f, 0)), WorldColors.Navy.Coat(0.4f));
            }
        // The way back skips the crown, which would otherwise occur twice: 6 points and 5 more
        // make 11.
        Vector3[] arch = [.. inside.Select(p => new Vector3(p.X, p.Y, -0.7f)),
            .. inside.Reverse().Skip(1).Select(p => new Vector3(-p.X, p.Y, -0.7f))];
        world.Surface.Tube(arch, 0.35f, 6, theme.Strip.Lamp(0.75f));
        world.Surface.Box(new(0, 11.6f, -0.9f), new(11.4f, 2.5f, 0.8f), 0.2f, WorldColors.Navy.Coat(0.5f));
        // The board's front lies at -0.9 - 0.4 = -1.3, so the sign hangs 0.02 before it and does
        // not flicker against it.
        world.Sign.Panel(SignCatalogue.Cup, new(0, 11.6f, -1.32f), 10.8f, 2, 0.4f);
    }
}
