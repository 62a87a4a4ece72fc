using Jitter2.Collision.Shapes;

namespace Dova.Engine.Physics;

public sealed class BoxCollider : Collider
{
    public Vector3 Center;
    public Vector3 Size = Vector3.One;

    private protected override RigidBodyShape[] Build(Vector3 scale, in Pose place)
    {
        var size = Vector3.Max(Vector3.Abs(Size * scale), new Vector3(1e-3f));
        return [new ConvexPart(this, new BoxShape(size.X, size.Y, size.Z), Center * scale)];
    }
}
