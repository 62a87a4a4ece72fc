using Weftline;

namespace Dova.Tracks;

public static class RaceTrackExtensions
{
    /// <summary>
    /// The world position of a place in track space. The distance wraps at the path's end. <paramref name="worldFromSegment"/> takes
    /// (across, up, distance from the segment's start).
    /// </summary>
    public static Vector3 CalcWorldPos(this Racetrack racetrack, Vector3 position, out Matrix4x4 worldFromSegment,
        out RacetrackSegment segment, out float segmentZOffset)
    {
        var path = racetrack.Path;
        segment = path.GetSegmentAndOffset(position.Z % path.TotalLength, out segmentZOffset);
        worldFromSegment = segment.GetSegmentToTrack(segmentZOffset) * racetrack.Transform.LocalToWorld;
        return Vector3.Transform(position with { Z = segmentZOffset }, worldFromSegment);
    }
}
