using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Holds a loop up: a rim of light along its outside, and legs down to the ground.</summary>
public static class LoopTowers
{
    const float FootWidth = 3;

    public static void Add(Scenery world, TrackLine track, float from, float to, Theme theme)
    {
        var frames = track.Frames(from, to, 3);
        foreach (var side in (float[])[-1, 1])
        {
            var rim = frames.Select(frame => frame.Point(side * (track.EdgeAt(frame.Distance) + 0.2f), -1.6f)).ToArray();
            world.Surface.LastingTube(rim, _ => 0.75f, 6, WorldColors.OffWhite.Coat(0.4f));
            world.Surface.Tube([.. frames.Select(frame => frame.Point(side * (track.EdgeAt(frame.Distance) + 0.95f), -1.3f))], 0.22f, 5,
                theme.Strip.Lamp(0.7f));
            // Ribs across the underside tell from afar that this is road.
            for (var i = 2; i < frames.Length - 2; i += 4)
                if (side > 0)
                    world.Surface.LastingTube([frames[i].Point(-track.EdgeAt(from), -1.7f), frames[i].Point(track.EdgeAt(from), -1.7f)],
                        _ => 0.35f, 5, theme.Strip.Lamp(0.45f));

            // Closer together they would flicker on both sides of whoever rides through on nitro.
            for (var i = 0; i < frames.Length; i += 6)
                world.Surface.Tube([frames[i].Point(side * (track.EdgeAt(frames[i].Distance) + 0.3f), -0.5f),
                    frames[i].Point(side * (track.EdgeAt(frames[i].Distance) + 1.6f), 3.2f)], 0.16f, 4,
                    (i % 12 == 0 ? theme.Strip : theme.Stunt).Lamp(0.7f));

            foreach (var share in (float[])[0.25f, 0.42f, 0.58f, 0.75f])
            {
                var frame = frames[(int)(share * (frames.Length - 1))];
                var top = frame.Point(side * (track.EdgeAt(frame.Distance) + 0.4f), -1.6f);
                if (FindFoot(track, top, new Vector3(frame.Right.X, 0, frame.Right.Z) * side) is not { } foot)
                    continue;
                world.Surface.LastingTube([foot with { Y = Ground.WaterLevel }, top], _ => 0.8f, 7, WorldColors.RoyalBlue.Coat(0.5f));
                world.Surface.Box(foot with { Y = 0.5f }, new Vector3(FootWidth, 1.4f, FootWidth), 0.3f, WorldColors.Yellow.Coat(0.4f));
            }
        }
    }

    /// <summary>Legs lean away from the road, which passes close by; without room they are left out.</summary>
    static Vector3? FindFoot(TrackLine track, Vector3 top, Vector3 outward)
    {
        for (var reach = 3f; reach < top.Y * 0.7f; reach += 2)
        {
            var foot = top + outward * reach;
            var (distance, away, _) = track.Nearest(foot.Flat());
            if (away > track.EdgeAt(distance) + 3 && track.RoomAt(foot.Flat()) > FootWidth / 2)
                return foot;
        }
        return null;
    }
}
