using Jitter2.Collision.Shapes;

namespace Dova.Engine.Physics;

/// <summary>Stays round: the largest scale counts.</summary>
public sealed class SphereCollider : Collider
{
    /// <summary>In the object's own space.</summary>
    public Vector3 Center;

    /// <summary>Before the object's scale.</summary>
    public float Radius = 0.5f;

    private protected override RigidBodyShape[] Build(Vector3 scale, in Pose place)
    {
        var size = Vector3.Abs(scale);
        var radius = Radius * Math.Max(size.X, Math.Max(size.Y, size.Z));
        return [new ConvexPart(this, new SphereShape(Math.Max(radius, 1e-3f)), Center * scale)];
    }
}
