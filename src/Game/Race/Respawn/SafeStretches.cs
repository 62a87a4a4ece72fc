using Weftline;

namespace Dova.Core.Levels;

/// <summary>Finds where on a finished track cars can be set down.</summary>
static class SafeStretches
{
    /// <summary>A car needs this run-up before a jump, and lands within the other distance behind the gap.</summary>
    const float RunUp = 30;
    const float Landing = 5;

    /// <summary>Ceilings and walls of loops are no place to start from.</summary>
    const float SteepestPitch = 20, SteepestBank = 45;
    const float ShortestStretch = 10;
    const float Step = 1;

    public static RespawnSegment[] Find(Racetrack track)
    {
        var found = new List<RespawnSegment>();
        var lastUnsafe = 0f;
        var start = 0f;
        for (var z = 0f; z <= track.RacetrackLength; z += Step)
        {
            var segment = track.Path.GetSegmentAtZ(z);
            var isEnd = z + Step > track.RacetrackLength;
            if (!isEnd && !IsUnsafe(segment))
            {
                if (start < 0)
                    start = lastUnsafe + Landing;
                continue;
            }
            lastUnsafe = z;
            if (start < 0)
                continue;
            var end = isEnd ? z : z - RunUp;
            if (end - start >= ShortestStretch)
                found.Add(new RespawnSegment(start, end));
            start = -1;
        }
        return [.. found];
    }

    static bool IsUnsafe(RacetrackSegment segment) => segment.Curve.IsEmpty
        || MathF.Abs(RacetrackUtil.LocalAngle(segment.Direction.X)) > SteepestPitch
        || MathF.Abs(RacetrackUtil.LocalAngle(segment.Direction.Z)) > SteepestBank;
}
