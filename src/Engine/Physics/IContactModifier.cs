using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>
/// Asked inside the simulation about each pair of touching shapes of its body, before the contact acts. It may only read what
/// it knows itself and decide about the points: nothing can be moved, switched or destroyed here.
/// </summary>
public interface IContactModifier
{
    /// <summary>What it leaves alone acts as usual.</summary>
    void Modify(ref ModifiableContact contact);
}

/// <summary>The points in which a shape of the asked body is about to touch another; normals point toward the asked body.</summary>
public ref struct ModifiableContact
{
    readonly ReadOnlySpan<JVector> points;
    readonly Vector3 normal;
    bool isSecond;
    uint ignored;

    internal ModifiableContact(ReadOnlySpan<JVector> points, Vector3 normal)
    {
        this.points = points;
        this.normal = normal;
        Collider = Other = null!;
    }

    /// <summary>Of the asked body.</summary>
    public Collider Collider { get; private set; }

    /// <summary>The collider that it is about to touch.</summary>
    public Collider Other { get; private set; }

    /// <summary>None for what stands still.</summary>
    public readonly RigidBody? OtherBody => Other.Body;

    /// <summary>At least 1.</summary>
    public readonly int PointCount => points.Length;

    /// <summary>All points of two shapes share it.</summary>
    public readonly Vector3 Normal => isSecond ? normal : -normal;

    internal bool IsWithoutImpulse { get; private set; }

    internal readonly bool IsUntouched => ignored == 0 && !IsWithoutImpulse;

    /// <summary>In the world.</summary>
    public readonly Vector3 GetPosition(int point) => points[point];

    /// <summary>The point neither acts nor is told.</summary>
    public void Ignore(int point) => ignored |= 1u << point;

    /// <summary>The two shapes pass through each other untold.</summary>
    public void IgnoreAll() => ignored = uint.MaxValue;

    /// <summary>The bodies pass through each other, but the contact is told.</summary>
    public void RemoveImpulse() => IsWithoutImpulse = true;

    internal readonly bool IsIgnored(int point) => (ignored >> point & 1) != 0;

    internal void Ask(Collider collider, Collider other, bool isSecond)
    {
        if (collider.Body?.ContactModifier is not { } modifier)
            return;
        Collider = collider;
        Other = other;
        this.isSecond = isSecond;
        try
        {
            modifier.Modify(ref this);
        }
        catch (Exception e)
        {
            Log.Exception(e, collider.Body);
        }
    }
}
