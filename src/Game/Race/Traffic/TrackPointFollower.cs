using Dova.Engine;
using Dova.Engine.Splines;

namespace Dova.Tracks;

/// <summary>What a follower does at the end of its way.</summary>
public enum MovementMode : byte { Stop, Loop, PingPong, DisableOnEnd }

/// <summary>Left to itself a follower heads for the further end.</summary>
public enum TravelDirection : byte { Auto, Forward, Backward }

/// <summary>Moves its object along the way that lies above it in the tree.</summary>
public sealed class TrackPointFollower : Component
{
    const float LookAhead = 0.01f;

    public TrackFollowerPointsCache? trackFollowerPointsCache;
    public float speed = 5;
    public MovementMode movementMode;
    public TravelDirection travelDirection;

    /// <summary>Metres along the way, and to the right of it.</summary>
    public float startOffset, lateralOffset;

    float globalProgress;
    int pingPongDirection = 1;
    bool reachedEndInvoked, reverse, isFacingBackward;

    public event Action? OnReachedEnd;
    public event Action? OnBeforeDespawn;

    public float Speed => speed;

    /// <summary>It went toward the last point in the last frame.</summary>
    public bool Forward { get; private set; }

    /// <summary>It went either way in the last frame.</summary>
    public bool IsMoving { get; private set; }

    public bool IsAtEnd => trackFollowerPointsCache != null && globalProgress == (reverse ? 0 : trackFollowerPointsCache.TotalDistance);

    /// <summary>Stands it at its start, also while it is switched off. Gives false when it has no way.</summary>
    public bool GoToStart()
    {
        var path = trackFollowerPointsCache ??= Owner.GetComponentInParent<TrackFollowerPointsCache>(includeInactive: true);
        path?.RecalculateCache();
        if (path is not { Points.Count: >= 2 })
        {
            Log.Warning(path == null ? "TrackPointsCache not found." : "Not enough points.", this);
            return false;
        }
        globalProgress = Math.Clamp(startOffset, 0, path.TotalDistance);
        isFacingBackward = reverse = travelDirection == TravelDirection.Auto
            ? path.TotalDistance - globalProgress < globalProgress
            : travelDirection == TravelDirection.Backward;
        Place(path);
        return true;
    }

    protected override void OnEnable() => reachedEndInvoked = false;

    protected override void OnStart() => Enabled = GoToStart();

    protected override void OnUpdate()
    {
        if (trackFollowerPointsCache is not { Points.Count: >= 2, TotalDistance: > 0 } path)
            return;
        Advance(path.TotalDistance);
        Place(path);
        if (movementMode is MovementMode.Stop or MovementMode.DisableOnEnd && IsAtEnd && !reachedEndInvoked)
            ReachEnd();
    }

    void Advance(float length)
    {
        var step = speed * Time.DeltaTime * (reverse ? -pingPongDirection : pingPongDirection);
        if (movementMode == MovementMode.Loop)
        {
            globalProgress = Numbers.Repeat(globalProgress + step, length);
        }
        else
        {
            var reached = Math.Clamp(globalProgress + step, 0, length);
            if (movementMode == MovementMode.PingPong && (step < 0 && reached == 0 || step > 0 && reached == length))
                pingPongDirection = -pingPongDirection;
            (step, globalProgress) = (reached - globalProgress, reached);
        }
        (Forward, IsMoving) = (step > 0, step != 0);
        if (IsMoving)
            isFacingBackward = step < 0;
    }

    void ReachEnd()
    {
        reachedEndInvoked = true;
        OnReachedEnd?.Invoke();
        if (movementMode != MovementMode.DisableOnEnd)
            return;
        OnBeforeDespawn?.Invoke();
        Owner.SetActive(false);
    }

    void Place(TrackFollowerPointsCache path)
    {
        var (points, distances) = (path.points, path.CumulativeDistances);
        var found = distances.BinarySearch(globalProgress);
        var i = Math.Clamp((found < 0 ? ~found : found) - 1, 0, points.Count - 2);
        var t = Numbers.InverseLerp(distances[i], distances[i + 1], globalProgress);
        var (p0, p1, p2, p3) = (points[Math.Max(i - 1, 0)], points[i], points[i + 1], points[Math.Min(i + 2, points.Count - 1)]);
        var position = Spline.CatmullRom(p0, p1, p2, p3, t);

        // Measured from the segment's start: far out in the world so short a way would drown in rounding.
        var direction = Vectors.Normalize(Spline.CatmullRom(p0 - p1, Vector3.Zero, p2 - p1, p3 - p1, t + LookAhead)
            - Spline.CatmullRom(p0 - p1, Vector3.Zero, p2 - p1, p3 - p1, t));
        direction = direction == Vector3.Zero ? Transform.Forward : isFacingBackward ? -direction : direction;
        var up = path.ups.Count == points.Count ? Vector3.Lerp(path.ups[i], path.ups[i + 1], t) : Vector3.UnitY;
        Transform.SetPose(position + Vectors.Normalize(Vector3.Cross(up, direction)) * lateralOffset, Rotations.Look(direction, up));
    }
}
