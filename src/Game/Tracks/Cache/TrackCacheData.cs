using Weftline;

namespace Dova.Tracks;

/// <summary>One sample of the track. A failed query gives an empty one.</summary>
public struct TrackCacheData
{
    /// <summary>Distance from the start of the path.</summary>
    public float Z;

    /// <summary>Metres ahead to the next gap: 0 within one, infinity on a track without.</summary>
    public float DistanceToJump;
    public RacetrackSegment? Segment;
    public Vector3 WorldPos;
    public RacetrackWidening Wide;

    /// <summary>Takes (across, up, distance from the segment's start).</summary>
    public Matrix4x4 WorldFromSegment;
}
