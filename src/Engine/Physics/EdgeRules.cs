using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>
/// Lets things slide over the edges between triangles. Each triangle is touched on its own, so a box that has sunk in by a hair
/// would be stopped by the next one's edge: a contact at an edge may only push between the directions of its two sides.
/// Follows the TriangleEdgeCollisionFilter of Jitter2 (MIT License, copyright Thorben Linneweber and contributors).
/// </summary>
static class EdgeRules
{
    const float EdgeWidth = 0.01f;
    const float Straight = 0.999f;

    /// <summary>Contacts that push mostly along the edge tell nothing about its sides.</summary>
    const float LeastAcross = 0.5f;

    /// <summary>False when there is nothing to touch; the contact may be turned.</summary>
    public static bool Apply(RigidBodyShape shapeA, RigidBodyShape shapeB, ref JVector pointA, ref JVector pointB, ref JVector normal,
        ref float penetration)
    {
        var isSecond = shapeB is MeshPart;
        if (isSecond == shapeA is MeshPart)
            return true;
        var part = (MeshPart)(isSecond ? shapeB : shapeA);
        if (part.RigidBody.MotionType == MotionType.Dynamic)
            return true;

        var facing = part.Facing;
        Vector3 push = isSecond ? -normal : normal;
        if (Vector3.Dot(push, facing) < -Straight)
            return false;
        if (!FindSideBeyond(part, isSecond ? pointB : pointA, out var beyond))
            return true;

        var isPrediction = penetration < 0;
        if (!isPrediction)
        {
            // Shallow contacts come with a rough direction, too rough to judge an edge by.
            ref var dataA = ref shapeA.RigidBody.Data;
            ref var dataB = ref shapeB.RigidBody.Data;
            if (!NarrowPhase.MprEpa(shapeA, shapeB, dataA.Orientation, dataB.Orientation, dataA.Position, dataB.Position,
                out pointA, out pointB, out normal, out penetration, 0))
                return false;
            push = isSecond ? -normal : normal;
            if (Vector3.Dot(push, facing) < -Straight)
                return false;
            if (!FindSideBeyond(part, isSecond ? pointB : pointA, out beyond))
                return true;
        }

        if (Vector3.Dot(facing, beyond) < Straight)
        {
            var edge = Vector3.Normalize(Vector3.Cross(beyond, facing));
            var across = Vectors.ProjectOnPlane(push, edge);
            if (across.LengthSquared() < LeastAcross * LeastAcross)
                return false;
            if (Vector3.Dot(Vector3.Cross(across, beyond), edge) <= 0 && Vector3.Dot(Vector3.Cross(across, facing), edge) >= 0)
                return true;
        }
        push = Vector3.Dot(push, beyond) > Vector3.Dot(push, facing) ? beyond : facing;
        normal = isSecond ? -push : push;
        if (!isPrediction)
        {
            // How deep it is in the new direction isn't known; resting on the surface is enough.
            penetration = 0;
            pointA = pointB = (pointA + pointB) * 0.5f;
        }
        return true;
    }

    /// <summary>Whether the point lies at an edge with a surface beyond it.</summary>
    static bool FindSideBeyond(MeshPart part, Vector3 point, out Vector3 beyond)
    {
        var nearest = -1;
        var least = EdgeWidth * EdgeWidth;
        for (var edge = 0; edge < 3; edge++)
        {
            var (from, to) = part.GetEdge(edge);
            var inPlane = Vectors.ProjectOnPlane(point - from, part.Facing);
            var distance = Vectors.ProjectOnPlane(inPlane, to - from).LengthSquared();
            if (distance <= least)
                (nearest, least) = (edge, distance);
        }
        beyond = nearest < 0 ? default : part.GetFacingBeyond(nearest);
        return beyond != default;
    }
}
