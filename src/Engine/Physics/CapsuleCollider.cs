using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

public enum CapsuleAxis { X, Y, Z }

public sealed class CapsuleCollider : Collider
{
    public Vector3 Center;
    public float Radius = 0.5f;

    /// <summary>From tip to tip, at least two radii.</summary>
    public float Height = 2;

    public CapsuleAxis Axis = CapsuleAxis.Y;

    private protected override RigidBodyShape[] Build(Vector3 scale, in Pose place)
    {
        var size = Vector3.Abs(scale);
        var (along, across) = Axis switch
        {
            CapsuleAxis.X => (size.X, Math.Max(size.Y, size.Z)),
            CapsuleAxis.Y => (size.Y, Math.Max(size.X, size.Z)),
            _ => (size.Z, Math.Max(size.X, size.Y)),
        };
        var radius = Math.Max(Radius * across, 1e-3f);
        RigidBodyShape shape = new CapsuleShape(radius, Math.Max(Height * along - 2 * radius, 0));
        if (Axis != CapsuleAxis.Y)
            shape = new TransformedShape(shape,
                Axis == CapsuleAxis.X ? JMatrix.CreateRotationZ(MathF.PI / 2) : JMatrix.CreateRotationX(MathF.PI / 2));
        return [new ConvexPart(this, shape, Center * scale)];
    }
}
