using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>A convex shape at its place in the body that carries it.</summary>
sealed class ConvexPart(Collider collider, RigidBodyShape shape, Vector3 center) : TransformedShape(shape, JVector.Zero)
{
    public readonly Collider Collider = collider;

    /// <param name="place">Of the collider's object, as seen from the body's centre of mass.</param>
    public void Place(in Pose place)
    {
        var matrix = JMatrix.CreateFromQuaternion(place.Rotation);
        if (Transformation != matrix)
            Transformation = matrix;
        Translation = place.Position + Vector3.Transform(center, place.Rotation);
    }
}

static class ColliderShapes
{
    public static Collider? ColliderOf(IDynamicTreeProxy proxy) => proxy switch
    {
        MeshPart part => part.Collider,
        ConvexPart part => part.Collider,
        _ => null,
    };
}
