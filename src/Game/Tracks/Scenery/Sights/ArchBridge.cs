/*
 * Raises two parabolic ribs along a stretch of track, with hangers, lamps and cross braces. Add
 * walks the bays on each side, and OnBow asks the track for its frame and edge at each bay, so the
 * ribs follow bends and changes of width.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Two bows of steel along the road, braced against each other above it.</summary>
public static class ArchBridge
{
    const float Length = 110, Height = 22, Headroom = 9;
    const int Bays = 12;

    public static void Add(Scenery world, TrackLine track, float middle)
    {
        var steel = Color.Rgb(0xE8452F).Coat(0.4f, glow: 0.1f);
        foreach (var side in (float[])[-1, 1])
        {
            world.Surface.Tube([.. Enumerable.Range(0, Bays * 2 + 1).Select(i => OnBow(i / 2f, side))], 0.85f, 6, steel);
            for (var bay = 1; bay < Bays; bay++)
            {
                world.Surface.Tube([OnBow(bay, side), OnBow(bay, side, share: 0)], 0.16f, 4, WorldColors.OffWhite);
                world.Trim.Ball(OnBow(bay, side) - Vector3.UnitY * 1.2f, new(0.4f), 6, Color.Rgb(0xFFD9A0).Lamp(0.7f));
                // Both ends must clear the headroom. RiseAt(1) is about 6.7 and RiseAt(2) about
                // 12.2, so braces run from bay 2 to bay 10.
                if (MathF.Min(RiseAt(bay), RiseAt(bay + 1)) > Headroom)
                    world.Surface.Tube([OnBow(bay, side), OnBow(bay + 1, -side)], 0.32f, 4, steel);
            }
        }

        Vector3 OnBow(float bay, float side, float share = 1)
        {
            var distance = middle + (bay / Bays - 0.5f) * Length;
            return track.FrameAt(distance).Point(side * (track.EdgeAt(distance) + 0.7f), RiseAt(bay) * share - 1);
        }
    }

    /// <summary>
    /// A parabola: 0 at both ends, 22 at bay 6.
    /// </summary>
    static float RiseAt(float bay) => 4 * Height * bay / Bays * (1 - bay / Bays);
}
