using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Signs and structures that tell riders what the road does next.</summary>
public static class TrackDressing
{
    const float ArrowSpacing = 9;

    /// <summary>Boards on the outside of a bend; it turns to the right when the turn is positive.</summary>
    public static void TurnArrows(Scenery world, TrackLine track, BendSign sign, float from, float to, float turn)
    {
        var outside = -MathF.Sign(turn);
        // The board shows an arrow to the right; seen from the other side of a mirror it shows one to the left.
        var facing = Matrix4x4.CreateScale(-outside, 1, 1) * Matrix4x4.CreateRotationY(float.DegreesToRadians(outside * 38));
        for (var distance = from; distance < to; distance += ArrowSpacing)
        {
            var frame = track.FrameAt(distance);
            using (world.At(facing * frame.Place(outside * (track.EdgeAt(distance) + 0.6f), 0)))
                sign.Add(world.Surface);
        }
    }

    public static void Chequers(Scenery world, TrackLine track, float distance)
    {
        var half = track.HalfWidthAt(distance);
        world.Road.Sweep(track.Frames(distance, distance + 2.1f, 2.1f), Profile.Floor(-half, half, 0.02f),
            WorldColors.OffWhite.Coat(0.4f, style: RoadStyle.Chequer));
    }

    /// <summary>Flags by day and lanterns by night, strung over the road.</summary>
    public static void Garland(Scenery world, TrackLine track, float distance, Theme theme, bool isBetweenHouses)
    {
        const float height = 8, toHouses = 9;
        var (frame, edge) = (track.FrameAt(distance), track.EdgeAt(distance) + (isBetweenHouses ? toHouses : 0));
        if (theme.Town == Town.Nightlife)
            StreetFurniture.Lanterns(world.Trim, frame.Point(-edge, height), frame.Point(edge, height), theme.Accents);
        else
            StreetFurniture.Pennants(world.Thin, frame.Point(-edge, height), frame.Point(edge, height), [.. theme.Accents, WorldColors.OffWhite]);
        foreach (var side in (float[])[-1, 1])
            world.Trim.LastingTube([frame.Point(side * edge, -4), frame.Point(side * edge, height)], _ => 0.08f, 4, theme.Wall);
    }

    /// <summary>Painted arrows in the middle lane.</summary>
    public static void LaneArrows(Scenery world, TrackLine track, float from, float to)
    {
        const float spacing = 42;
        Vector2[] arrow = [new(-0.16f, -2.4f), new(0.16f, -2.4f), new(0.16f, 0.6f), new(0.62f, 0.6f), new(0, 2.4f), new(-0.62f, 0.6f),
            new(-0.16f, 0.6f)];
        for (var distance = from; distance < to; distance += spacing)
            using (world.Surface.At(track.FrameAt(distance).Place(0, 0.017f)))
                world.Surface.LastingPaint(arrow, (WorldColors.OffWhite * 0.92f).Coat(0.3f));
    }

    public static void GridBox(Scenery world, TrackLine track, float distance, float sideways)
    {
        const float outer = 0.95f, inner = 0.83f, back = -1.6f, front = 1.55f, line = 0.15f;
        using (world.Surface.At(track.FrameAt(distance).Place(sideways, 0.015f)))
            world.Surface.LastingPaint([new(-outer, back), new(-inner, back), new(-inner, front - line), new(inner, front - line),
                new(inner, back), new(outer, back), new(outer, front), new(-outer, front)], WorldColors.OffWhite.Coat(0.4f));
    }

    /// <summary>Arrow towers beside the run-up, a lit lip, and moving chevrons on the road.</summary>
    public static void Ramp(Scenery world, TrackLine track, float lip)
    {
        var edge = track.EdgeAt(lip);
        using (world.At(track.FrameAt(lip - 0.01f).Matrix))
        {
            world.Surface.Box(new(0, -0.22f, 0.12f), new(edge * 2, 0.4f, 0.35f), 0.08f, WorldColors.Yellow.Lamp(0.5f));
            world.Surface.Box(new(0, -0.9f, -0.4f), new(edge * 2 - 0.2f, 1.2f, 0.9f), 0.2f, WorldColors.Navy.Coat(0.4f));
        }
        var half = track.HalfWidthAt(lip) - 1.4f;
        var chevrons = Color.Rgb(0x1A1C4A).Coat(0.1f) with { Pattern = new Vector2(RoadStyle.Ramp, half) };
        world.Road.Sweep(track.Frames(lip - 22, lip, 2), Profile.Floor(-half, half, 0.03f), chevrons);

        // Nearer to each other they would flash by more than three times a second, which makes some people ill.
        foreach (var (before, height, color) in (ReadOnlySpan<(float, float, Color)>)[(22, 2.6f, WorldColors.Orange), (1.5f, 3.85f, WorldColors.Yellow)])
            foreach (var side in (float[])[-1, 1])
                using (world.At(track.FrameAt(lip - before).Place(side * (edge - 0.3f), 0.4f)))
                    AddArrowTower(world, height, color);
    }

    /// <summary>Closes the end of the road that riders land on.</summary>
    public static void LandingEdge(Scenery world, TrackLine track, float distance)
    {
        var edge = track.EdgeAt(distance + 0.1f);
        using (world.At(track.FrameAt(distance + 0.01f).Matrix))
        {
            world.Surface.Box(new(0, -0.72f, 0.4f), new(edge * 2, 1.3f, 0.9f), 0.25f, WorldColors.RoyalBlue.Coat(0.4f));
            world.Surface.Box(new(0, -0.3f, 0), new(edge * 2 + 0.2f, 0.3f, 0.3f), 0.08f, WorldColors.Yellow.Lamp(0.5f));
        }
    }

    static void AddArrowTower(Scenery world, float height, Color color)
    {
        world.Surface.Box(new(0, height / 2, 0), new(0.7f, height, 0.7f), 0.14f, WorldColors.RoyalBlue.Coat(0.5f));
        using (world.Surface.At(0, height + 0.65f, 0))
            world.Surface.LastingPlate(Outline.Chevron(1.9f, 1.5f, 0.7f), 0.36f, 0.08f, color.Lamp(0.48f));
        world.Glow.LightHalo(new(0, height + 0.65f, -0.3f), 1.9f, color, 0.15f);
    }
}
