using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>One of an object's own axes.</summary>
public enum CapsuleAxis { X, Y, Z }

/// <summary>A cylinder with round ends.</summary>
public sealed class CapsuleCollider : Collider
{
    /// <summary>In the object's own space.</summary>
    public Vector3 Center;

    /// <summary>Before the object's scale.</summary>
    public float Radius = 0.5f;

    /// <summary>From tip to tip, at least two radii.</summary>
    public float Height = 2;

    /// <summary>Along which it lies.</summary>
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
