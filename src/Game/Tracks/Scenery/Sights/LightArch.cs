/*
 * Puts one lit arch across the road at a given distance: a dark outer bow, a glowing one inside
 * it, two feet and a lamp. Its width follows the road's edge there.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A bow of light over the road; rows of them make a gate into the night.</summary>
public static class LightArch
{
    const float Height = 10.5f;
    const int Steps = 18;

    public static void Add(Scenery world, TrackLine track, float distance, Color color)
    {
        var reach = track.EdgeAt(distance) + 0.4f;
        world.Lamps.Add(track.FrameAt(distance).Point(0, Height - 3), color, 1.6f);
        using var _ = world.At(track.FrameAt(distance).Matrix);
        world.Surface.LastingTube(Shapes.Bow(reach, Height, Steps), _ => 0.34f, 6, WorldColors.Navy.Coat(0.5f));
        // The bows lie about 0.42 apart and their radii add up to 0.49, so the bright tube is
        // slightly sunk into the dark one.
        world.Surface.LastingTube(Shapes.Bow(reach - 0.42f, Height - 0.45f, Steps), _ => 0.15f, 5, color.Lamp(0.8f));
        foreach (var side in (float[])[-1, 1])
            world.Surface.Box(new(side * reach, 0.6f, 0), new(1.2f, 1.6f, 1.2f), 0.2f, WorldColors.RoyalBlue.Coat(0.4f));
    }
}
