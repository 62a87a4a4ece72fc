using Weftline;

namespace Dova.Tracks;

/// <summary>The level's track in samples: finds the one nearest to a point, and the world position of a place on the track.</summary>
public sealed class TrackCache
{
    /// <summary>Metres between two samples.</summary>
    public const float Step = 0.5f;

    readonly Racetrack raceTrack;
    readonly ITrackCacheNearestPointSearcher searcher;

    public TrackCache(Racetrack raceTrack, ITrackCacheNearestPointSearcher searcher)
    {
        this.raceTrack = raceTrack;
        this.searcher = searcher;
        var samples = Sample(raceTrack);
        MeasureJumps(samples, raceTrack.RacetrackLength);
        searcher.Build(samples);
    }

    /// <summary>For something whose place on the track isn't known yet.</summary>
    public bool TryGetNearest(Vector3 worldPoint, out TrackCacheData nearestPoint) => searcher.TryGetNearest(worldPoint, out nearestPoint);

    /// <summary>
    /// For something that was at <paramref name="trackPoint"/> (across, up, along) a moment ago: parts of the track that cross there
    /// don't catch it.
    /// </summary>
    public bool TryGetNearest(Vector3 worldPoint, Vector3 trackPoint, out TrackCacheData nearestPoint) =>
        searcher.TryGetNearest(worldPoint, trackPoint, out nearestPoint);

    public Vector3 CalcWorldPos(Vector3 targetCarTrackPosition, out Matrix4x4 matrix4x4, out RacetrackSegment racetrackSegment) =>
        raceTrack.CalcWorldPos(targetCarTrackPosition, out matrix4x4, out racetrackSegment, out _);

    static TrackCacheData[] Sample(Racetrack track)
    {
        var length = track.RacetrackLength;
        var samples = new TrackCacheData[(int)MathF.Floor(length + length)];
        for (var i = 0; i < samples.Length; i++)
        {
            ref var sample = ref samples[i];
            sample.Z = i * Step;
            sample.DistanceToJump = float.PositiveInfinity;
            sample.WorldPos = track.CalcWorldPos(new Vector3(0, 0, sample.Z), out sample.WorldFromSegment, out var segment, out var offset);
            sample.Segment = segment;
            sample.Wide = segment.GetWidening(offset);
        }
        return samples;
    }

    /// <summary>Walks back over two laps: behind the last gap the next one lies in the lap to come.</summary>
    static void MeasureJumps(TrackCacheData[] samples, float length)
    {
        var jump = float.PositiveInfinity;
        for (var lap = 1; lap >= 0; lap--)
            for (var i = samples.Length - 1; i >= 0; i--)
            {
                ref var sample = ref samples[i];
                var z = sample.Z + lap * length;
                if (sample.Segment!.Curve.IsEmpty)
                    jump = z;
                sample.DistanceToJump = jump - z;
            }
    }
}
