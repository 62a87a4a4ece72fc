namespace Dova.Engine.Physics;

/// <summary>A point where two colliders touch; the normal points toward whoever is told.</summary>
public readonly record struct ContactPoint(Vector3 Position, Vector3 Normal);

/// <summary>How another collider touches the one of the listener. The points can be read until the next step.</summary>
public readonly struct Contact
{
    readonly TouchReport report;
    readonly int first;
    readonly int end;
    readonly bool isSecond;

    internal Contact(TouchReport report, int first, int end, Collider collider, Collider other, bool isSecond)
    {
        this.report = report;
        this.first = first;
        this.end = end;
        this.isSecond = isSecond;
        Collider = collider;
        Other = other;
        PointCount = report.CountPoints(first, end);
        Velocity = collider.ArrivingVelocity;
        RelativeVelocity = other.ArrivingVelocity - Velocity;
    }

    /// <summary>The collider of the listener's side.</summary>
    public Collider Collider { get; }

    /// <summary>The collider that touches it.</summary>
    public Collider Other { get; }

    /// <summary>The other side's body; none for what stands still.</summary>
    public RigidBody? OtherBody => Other.Body;

    /// <summary>The object of the other side's body, or of its collider when it has none.</summary>
    public SceneObject OtherObject => Other.BodyObject;

    /// <summary>Of the listener, from before the impact.</summary>
    public Vector3 Velocity { get; }

    /// <summary>The other's velocity as seen from the listener, from before the impact.</summary>
    public Vector3 RelativeVelocity { get; }

    /// <summary>0 at the end of a touch.</summary>
    public int PointCount { get; }

    /// <summary>How fast the two came together along the first point's normal, from before the impact; never below 0.</summary>
    public float ClosingSpeed => PointCount > 0 ? Math.Max(0, Vector3.Dot(RelativeVelocity, this[0].Normal)) : 0;

    /// <summary>The points, in an order that stays the same while they last.</summary>
    public ContactPoint this[int index]
    {
        get
        {
            var point = report.GetPoint(first, end, index);
            return isSecond ? point : point with { Normal = -point.Normal };
        }
    }
}
