using Jitter2.Collision.Shapes;

namespace Dova.Engine.Physics;

/// <summary>A box along its object's axes.</summary>
public sealed class BoxCollider : Collider
{
    /// <summary>In the object's own space.</summary>
    public Vector3 Center;

    /// <summary>From side to side, before the object's scale.</summary>
    public Vector3 Size = Vector3.One;

    private protected override RigidBodyShape[] Build(Vector3 scale, in Pose place)
    {
        var size = Vector3.Max(Vector3.Abs(Size * scale), new Vector3(1e-3f));
        return [new ConvexPart(this, new BoxShape(size.X, size.Y, size.Z), Center * scale)];
    }
}
