/*
 * Bends a bow of 27 steps over the road at the given distance and sweeps it in nine stripes of
 * three steps, in two colours by turns.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A giant's striped swim ring, half sunk into the ground, that the road runs through.</summary>
public static class SwimRing
{
    const float Thickness = 1.7f, Height = 12.5f;
    const int Stripes = 9, StepsAStripe = 3;

    public static void Add(Scenery world, TrackLine track, float distance, Color color)
    {
        using var _ = world.At(track.FrameAt(distance).Place(0, -1));
        var frames = Frame.Along(Shapes.Bow(track.EdgeAt(distance) + Thickness, Height, Stripes * StepsAStripe, fullness: 1), Vector3.UnitZ);
        // A stripe takes four frames and shares its last with the next, such as 0 to 3 and 3 to 6,
        // so no gap shows.
        for (var i = 0; i < Stripes; i++)
            world.Surface.Sweep(frames[(i * StepsAStripe)..((i + 1) * StepsAStripe + 1)], Profile.Circle(Thickness, 12),
                (i % 2 == 0 ? color : WorldColors.OffWhite).Coat(0.7f, glow: 0.12f));
    }
}
