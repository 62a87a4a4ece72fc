using Dova.Engine;

namespace Dova.Common;

/// <summary>Keeps its object at a fixed offset from a target, lagging behind it. Both should share a parent.</summary>
public sealed class DampedTransformFollower : Component
{
    public Transform target = null!;

    /// <summary>The target's place less the follower's.</summary>
    public Vector3 initialOffset;
    public bool recalculateOffsetOnStart;
    public float damping = 1;

    /// <summary>It never lags further than the range of an axis with a limit.</summary>
    public bool limitX, limitY, limitZ;
    public RangeValue xRange, yRange, zRange;

    /// <summary>Moves the place where it comes to rest.</summary>
    [NotAuthored] public Vector3 Offset;

    bool hasSameParent;
    Vector3 dampingVelocity;

    Vector3 CurrentOffset => target.LocalPosition
        - (hasSameParent ? Transform.LocalPosition : target.Parent?.InverseTransformPoint(Transform.Position) ?? Transform.Position);

    protected override void OnCreate()
    {
        hasSameParent = target.Parent == Transform.Parent;
        if (recalculateOffsetOnStart)
            initialOffset = CurrentOffset;
    }

    protected override void OnEnable()
    {
        dampingVelocity = Vector3.Zero;
        Transform.LocalPosition = target.LocalPosition - initialOffset;
    }

    protected override void OnLateUpdate()
    {
        var deviation = CurrentOffset - initialOffset;
        var allowed = new Vector3(
            limitX ? xRange.Clamp(deviation.X) : deviation.X,
            limitY ? yRange.Clamp(deviation.Y) : deviation.Y,
            limitZ ? zRange.Clamp(deviation.Z) : deviation.Z);
        var place = Transform.LocalPosition;
        Transform.LocalPosition = Smooth.Damp(place, place + allowed + Offset, ref dampingVelocity, damping, Time.DeltaTime)
            + deviation - allowed;
    }
}
