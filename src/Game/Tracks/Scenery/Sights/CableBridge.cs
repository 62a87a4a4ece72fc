/*
 * Builds a tower of two legs that lean together over the road, and fans of cables from it to both
 * edges. The local functions Knee and Head fix where each leg bends and ends; the legs, cross
 * beams and cables are measured from them. The tower uses the one frame at its distance, while
 * each cable asks the track again at its own anchor, so the fans follow a road that bends, climbs
 * or widens.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A tower that the road passes through, and the fans of cables that hold the road.</summary>
public static class CableBridge
{
    const float Height = 52, Reach = 96;
    const int Cables = 9;

    public static void Add(Scenery world, TrackLine track, float distance, Color color)
    {
        var frame = track.FrameAt(distance);
        var edge = track.EdgeAt(distance);
        var paint = color.Coat(0.4f, glow: 0.1f);
        var top = frame.Position + Vector3.UnitY * Height;
        foreach (var side in (float[])[-1, 1])
        {
            // The foot goes down to just under the water, however high the road runs here.
            var foot = frame.Point(side * (edge + 2.2f), 0) with { Y = Ground.WaterLevel - 1 };
            var (knee, head) = (Knee(side), Head(side));
            world.Surface.LastingTube([foot, knee, Vector3.Lerp(knee, head, 0.5f), head], t => 2.1f - 0.9f * t, 8, paint);
            for (var i = 1; i <= Cables; i++)
                foreach (var way in (float[])[-1, 1])
                {
                    var anchorAt = distance + way * i * Reach / Cables;
                    var anchor = track.FrameAt(anchorAt).Point(side * (track.EdgeAt(anchorAt) + 0.1f), 0.3f);
                    // The farthest cable holds highest: cable 9 meets the head itself, cable 1
                    // holds 19.2 below it.
                    var hold = head - Vector3.UnitY * ((Cables - i) * 2.4f);
                    world.Surface.Tube([anchor, hold], 0.11f, 4, WorldColors.OffWhite.Coat(0.3f, glow: 0.15f));
                }
        }
        foreach (var (share, radius) in ((float, float)[])[(0.17f, 1.1f), (0.68f, 0.9f)])
            world.Surface.LastingTube([Vector3.Lerp(Knee(-1), Head(-1), share), Vector3.Lerp(Knee(1), Head(1), share)], _ => radius, 8, paint);
        world.Surface.Ball(top + Vector3.UnitY * 1.5f, new(2.2f, 3, 2.2f), 10, WorldColors.Yellow.Coat(0.5f, glow: 0.25f));

        Vector3 Knee(float side) => frame.Point(side * (edge + 3.4f), 0) + Vector3.UnitY * 6;

        Vector3 Head(float side) => top + frame.Right * (side * 2.2f);
    }
}
