/*
 * Builds a portal crane across the road out of two girders on four posts, with a sign and a
 * hanging container. The whole crane is drawn in the track's frame at the given distance, with y =
 * 0 at the road, and its width follows the road's edge there.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A crane that straddles the road and lets a container dangle over it.</summary>
public static class Gantry
{
    const float Height = 17;

    public static void Add(Scenery world, TrackLine track, float distance, Color color)
    {
        var mesh = world.Surface;
        var paint = WorldColors.Yellow.Coat(0.4f, glow: 0.1f);
        var reach = track.EdgeAt(distance) + 2.2f;
        using var _ = world.At(track.FrameAt(distance).Matrix);
        foreach (var z in (float[])[-3.5f, 3.5f])
        {
            mesh.Box(new(0, Height, z), new(reach * 2 + 6, 2, 1.2f), 0.2f, paint);
            foreach (var side in (float[])[-1, 1])
            {
                // The post's middle is at 7.5 and its length 19, so it reaches from 2 below the
                // road up to the girder's middle at 17.
                mesh.LastingPost(new(side * reach, Height / 2 - 1, z), new(1.2f, Height + 2, 1.2f), 0.2f, paint);
                mesh.Tube([new(side * reach, Height - 5, z), new(side * (reach - 4), Height - 0.6f, z)], 0.35f, 4, paint);
            }
        }
        foreach (var side in (float[])[-1, 1])
            mesh.Box(new(side * reach, 1, 0), new(1.8f, 2.2f, 10), 0.3f, WorldColors.Navy.Coat(0.4f));
        world.Sign.Panel(SignCatalogue.Cup, new(0, Height, -4.12f), 9.6f, 1.8f, 0.3f);
        // Turned first and lifted second, so the container spins about its own middle. Its
        // underside hangs 9.2 above the road.
        using (mesh.At(Matrix4x4.CreateRotationY(1.25f) * Matrix4x4.CreateTranslation(0, 10.5f, 0)))
        {
            mesh.Box(Vector3.Zero, new(2.5f, 2.6f, 12), 0.08f, color.Coat(0.3f, glow: 0.12f));
            for (var z = -5f; z <= 5; z++)
                mesh.Box(new(0, 0, z), new(2.66f, 2.1f, 0.4f), 0, color.Coat(0.3f).Darker(0.15f));
            foreach (var z in (float[])[-5, 5])
                mesh.Tube([new(0, 1.3f, z), new(0, Height - 10.5f, z * 0.3f)], 0.08f, 4, WorldColors.Navy);
        }
    }
}
