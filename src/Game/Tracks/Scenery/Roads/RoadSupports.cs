/*
 * Adds to the scenery what holds the road up: regular piers, heavier pairs of piers at both ends
 * of a gap, and side walls where the road is low. Build runs the three passes, which share no
 * state and read only the track, the ground and the theme. Height decides between piers and walls,
 * and both leave out gaps and steep stretches.
 */
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Carries the road wherever it leaves the ground.</summary>
public sealed class RoadSupports(TrackLine track, Ground ground, Theme theme)
{
    const float PierSpacing = 24;

    /// <summary>Lower roads stand on walls, higher ones on piers.</summary>
    const float WallTo = 7;

    /// <summary>Steeper roads belong to loops, which stand on towers of their own.</summary>
    const float SteepestSine = 0.4f;

    public void Build(Scenery world)
    {
        for (var distance = 8f; distance < track.Length - 4; distance += PierSpacing)
            AddPier(world, distance);
        // These stand 3 metres outside the gap at either end, where AddPier places nothing because
        // it keeps clear of gaps.
        foreach (var (from, to) in track.Gaps)
        {
            AddEndPiers(world, from - 3);
            AddEndPiers(world, to + 3);
        }
        AddWalls(world.Surface);
    }

    void AddPier(Scenery world, float distance)
    {
        var frame = track.FrameAt(distance);
        var isOverLand = ground.Land(new(frame.Position.X, frame.Position.Z)) > 2;
        // The height limit counts over land only, since walls are not built over water. A road at
        // height 6 over land is left to AddWalls, while over water it gets a pier if it clears the
        // ground by at least 5.
        if (track.IsInGap(distance, 8) || MathF.Abs(frame.Forward.Y) > SteepestSine || frame.Up.Y < 0
            || isOverLand && frame.Position.Y < WallTo || frame.Position.Y - ground.HillAt(frame.Position.Flat()) < 5)
            return;
        var paint = (theme.Roadway == Roadway.Planks ? WorldColors.Wood : WorldColors.PaleConcrete).Coat(0.2f);
        var height = frame.Position.Y - Ground.WaterLevel;
        var half = track.HalfWidthAt(distance);
        // The beam leans with the road.
        using (world.At(frame.Matrix))
            world.Surface.Box(new(0, -3.2f, 0), new(half * 2, 1.5f, 2.4f), 0, paint);
        // The legs take only the heading, so they stay upright under a leaning beam. Their tops,
        // 2.8 below the road, are buried in the beam, which reaches from 2.45 to 3.95 below it;
        // the extra 4 of length sinks their feet beneath the water level.
        foreach (var x in (float[])[-half * 0.7f, half * 0.7f])
            using (world.At(frame.Point(x, -2.8f), frame.Heading()))
                world.Surface.Box(new(0, -height / 2 - 2, 0), new(2.6f, height + 4, 1.9f), 0.3f, paint);
    }

    void AddEndPiers(Scenery world, float distance)
    {
        var frame = track.FrameAt(distance);
        foreach (var side in (float[])[-1, 1])
        {
            var top = frame.Point(side * (track.EdgeAt(distance) - 2.4f), -1.2f);
            // The added 1 puts the foot one metre under water, so the rings, 2.2 and 3.5 above the
            // foot, show at 1.2 and 2.5 above the water.
            var height = top.Y - Ground.WaterLevel + 1;
            using (world.At(top, frame.Heading()))
            {
                world.Surface.Box(new(0, -height / 2, 0), new(2.8f, height, 2.8f), 0.35f, WorldColors.RoyalBlue.Coat(0.4f));
                for (var ring = 0; ring < 2; ring++)
                    world.Surface.Box(new(0, 2.2f + ring * 1.3f - height, 0), new(2.95f, 0.6f, 2.95f), 0.1f, WorldColors.Yellow.Coat(0.4f));
            }
        }
    }

    /// <summary>Closes the sides of roads that rise from the pavement: ramps, and the outside of leaning bends.</summary>
    void AddWalls(Model model)
    {
        const float step = 4;
        var paint = WorldColors.Concrete.Coat(0.2f);
        for (var distance = 0f; distance < track.Length - step; distance += step)
        {
            var (near, far) = (track.FrameAt(distance), track.FrameAt(distance + step));
            if (track.IsInGap(distance, step) || MathF.Abs(near.Forward.Y) > SteepestSine
                || ground.Land(new(near.Position.X, near.Position.Z)) < 0)
                continue;
            foreach (var side in (float[])[-1, 1])
            {
                var (a, b) = (near.Point(side * (track.EdgeAt(distance) - 0.2f), -1.1f),
                    far.Point(side * (track.EdgeAt(distance + step) - 0.2f), -1.1f));
                // The foot starts 2 below the hill, but not below 0, and the quad goes another 0.3
                // deeper so that no slit opens on uneven ground.
                var floor = MathF.Max(0, ground.HillAt(a.Flat()) - 2);
                // Each side is judged by the higher of its two ends. A level road at height 0 has
                // its wall top at -1.1 and gets none, while the raised side of a leaning bend may
                // get one alone. With ends at 3 and 3.5 over a hill of 5, the floor is 3 and a
                // wall is built from 2.7 up.
                if (MathF.Max(a.Y, b.Y) - floor is > 0 and < WallTo)
                    model.Quad(a with { Y = floor - 0.3f }, b with { Y = floor - 0.3f }, b, a, near.Right * side, paint);
            }
        }
    }
}
