namespace Weftline;

/// <summary>What a path is made from beside its curves.</summary>
public struct RacetrackPathParams
{
    public Matrix4x4 Transform;
    public float SegmentLength;
    public Racetrack1DInterpolationType BankAngleInterpolation;
    public Racetrack1DInterpolationType WideningInterpolation;
    public Vector3 StartCurveAngles;
    public Vector3 StartCurvePosition;
    public float StartBankPivotX;
    public RacetrackWidening StartCurveWidening;
    public RacetrackMeshOverrunOption Overrun;
    public float LoopYOffset;
}

/// <summary>The track cut into equal segments, so that any distance along it gives a frame.</summary>
public sealed class RacetrackPath
{
    readonly List<RacetrackSegment> segments;

    public RacetrackPath(IReadOnlyList<RacetrackCurve> curves, RacetrackPathParams parameters)
    {
        if (curves.Count == 0)
            throw new InvalidOperationException("A path needs at least one curve.");
        Params = parameters;
        segments = new PathWalk(curves, parameters).Walk();
        for (var i = 0; i + 1 < segments.Count; i++)
        {
            RacetrackSegment segment = segments[i], next = segments[i + 1];
            segment.PositionDelta = next.Position - segment.Position;
            var turn = next.Direction - segment.Direction;
            segment.DirectionDelta = new Vector3(
                RacetrackUtil.LocalAngle(turn.X), RacetrackUtil.LocalAngle(turn.Y), RacetrackUtil.LocalAngle(turn.Z));
            segment.BankPivotXDelta = next.BankPivotX - segment.BankPivotX;
            segment.WideningDelta = next.Widening - segment.Widening;
        }
    }

    public IReadOnlyList<RacetrackSegment> Segments => segments;

    public RacetrackPathParams Params { get; }

    public float TotalLength => Params.SegmentLength * segments.Count;

    public int GetSegmentIndex(float z) => (int)MathF.Floor(z / Params.SegmentLength);

    public RacetrackSegment GetSegmentAtZ(float z) => GetSegment(GetSegmentIndex(z));

    /// <summary>The segment that holds the distance, and how far into it the distance lies.</summary>
    public RacetrackSegment GetSegmentAndOffset(float z, out float zOffset)
    {
        var index = GetSegmentIndex(z);
        zOffset = z - Params.SegmentLength * index;
        return GetSegment(index);
    }

    /// <summary>Before the start it gives the first segment; past the end a new one by the racetrack's overrun option.</summary>
    public RacetrackSegment GetSegment(int index)
    {
        if (index < segments.Count)
            return segments[Math.Max(index, 0)];
        var last = segments[^1];
        RacetrackSegment beyond;
        switch (Params.Overrun)
        {
            case RacetrackMeshOverrunOption.Loop:
                // The last segment of a closed circuit lies on the first.
                beyond = segments[segments.Count > 1 ? index % (segments.Count - 1) : 0].Copy();
                beyond.Position.Y += Params.LoopYOffset;
                beyond.Curve = last.Curve;
                return beyond;
            case RacetrackMeshOverrunOption.Extrapolate:
                beyond = last.Copy();
                var ahead = new Vector3(0, 0, last.Length * (index - segments.Count + 1));
                beyond.Position += Vector3.TransformNormal(ahead, last.GetSegmentToTrack(0));
                beyond.DirectionDelta = Vector3.Zero;
                beyond.WideningDelta = RacetrackWidening.zero;
                return beyond;
            default:
                throw new ArgumentOutOfRangeException(nameof(index));
        }
    }

    /// <summary>Puts an object at the segment's start, turned to the track's heading only.</summary>
    public void GetSegmentTransform(RacetrackSegment segment, Transform target)
    {
        var worldFromSegment = segment.GetSegmentToTrack(0) * Params.Transform;
        var forward = Vector3.TransformNormal(Vector3.UnitZ, segment.GetSegmentToTrack(0));
        var heading = Vector3.TransformNormal(forward with { Y = 0 }, Params.Transform);
        if (MathF.Abs(heading.X) < 0.0001f && MathF.Abs(heading.Z) < 0.0001f)
        {
            var right = Vector3.TransformNormal(Vector3.UnitX, worldFromSegment);
            heading = Vector3.Cross(right, Vector3.UnitY);
        }
        target.SetPose(worldFromSegment.Translation, Rotations.Look(heading));
    }
}

/// <summary>A stretch of the path between two distances.</summary>
public readonly record struct RacetrackPathSection(RacetrackPath Path, float StartZ, float EndZ)
{
    /// <summary>Indexes of the first segment and of the one after the last.</summary>
    public void GetSegmentRange(out int start, out int end)
    {
        start = Path.GetSegmentIndex(StartZ);
        end = Path.GetSegmentIndex(EndZ);
    }

    public IEnumerable<RacetrackSegment> GetSegments()
    {
        GetSegmentRange(out var start, out var end);
        for (var i = start; i < end; i++)
            yield return Path.GetSegment(i);
    }

    public void CalcHash(IHasher hasher)
    {
        GetSegmentRange(out var start, out var end);
        // A piece that begins further into its first segment is bent elsewhere.
        hasher.RoundedFloat(EndZ - StartZ).RoundedFloat(StartZ - start * Path.Params.SegmentLength).Int(end - start);
        for (var i = start; i < end; i++)
            Path.GetSegment(i).CalcHash(hasher);
    }
}
