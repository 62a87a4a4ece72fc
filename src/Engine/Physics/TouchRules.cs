/*
 * Plugs into the physics library's two filters and adds a pass before the solver. The broad phase
 * filter drops pairs that may not touch, settles triggers on the spot and sends solid pairs on.
 * The narrow phase filter lets EdgeRules adjust or refuse a contact and, where a body has a
 * contact modifier, has Modify register the outcome itself. GatherContacts then sets friction and
 * bounce on the contacts in use and reports them. Each reported line must get its points before
 * the next line is added.
 */
using System.Runtime.CompilerServices;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>Decides inside the simulation what touches, what is only told, and with what friction.</summary>
sealed class TouchRules(Touches contacts, Touches triggers) : IBroadPhaseFilter, INarrowPhaseFilter
{
    /// <summary>Slower meetings don't bounce, or things would never come to rest.</summary>
    const float SlowestBounce = 1;

    /// <summary>Further over a triangle nothing touches it.</summary>
    const float Clearance = 0.02f;

    /// <summary>
    /// Must be set before a contact modifier is asked, since Modify looks up and registers contacts
    /// through it.
    /// </summary>
    public World World { get; set; } = null!;

    /// <summary>Two things that stand still never need looking at, nor two parts of one body.</summary>
    public static bool CanEverTouch(IDynamicTreeProxy a, IDynamicTreeProxy b)
    {
        // Asked for each pair in each step, and nothing else is ever in the tree.
        var first = Unsafe.As<RigidBodyShape>(a).RigidBody;
        var second = Unsafe.As<RigidBodyShape>(b).RigidBody;
        return first != second && (first.MotionType != MotionType.Static || second.MotionType != MotionType.Static);
    }

    public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
    {
        var first = ColliderShapes.ColliderOf(a)!;
        var second = ColliderShapes.ColliderOf(b)!;
        if (!PhysicsWorld.MayTouch(first, second))
            return false;
        if (!first.IsTrigger && !second.IsTrigger)
            return !IsAbove(a, b) && !IsAbove(b, a);
        // Colliders may have several shapes, so a pair that was noted last is spared another
        // overlap test. If it is noted again later, Touches merges the lines.
        if (!triggers.HasJust(first, second) && Overlap((RigidBodyShape)a, (RigidBodyShape)b))
            triggers.Add(first, second);
        return false;
    }

    public bool Filter(RigidBodyShape shapeA, RigidBodyShape shapeB, ref JVector pointA, ref JVector pointB, ref JVector normal,
        ref float penetration)
    {
        if (!EdgeRules.Apply(shapeA, shapeB, ref pointA, ref pointB, ref normal, ref penetration))
            return false;
        var first = ColliderShapes.ColliderOf(shapeA)!;
        var second = ColliderShapes.ColliderOf(shapeB)!;
        if (first.Body?.ContactModifier == null && second.Body?.ContactModifier == null)
            return true;
        return Modify(shapeA, shapeB, first, second, pointA, pointB, normal, isPrediction: penetration < 0);
    }

    /// <summary>Right before the solver: all contacts are known, none has acted yet.</summary>
    public void GatherContacts(World world, Dictionary<ulong, Collider> colliders)
    {
        foreach (ref var contact in world.RawData.ActiveContacts)
        {
            if ((contact.UsageMask & ContactData.MaskContactAll) == 0)
                continue;
            // Contacts live on from earlier steps, so the rules are asked again. Emptying the mask
            // keeps the solver from acting on a pair whose collider is gone or that may no longer
            // touch.
            if (!colliders.TryGetValue(contact.Key.Key1, out var first) || !colliders.TryGetValue(contact.Key.Key2, out var second)
                || !PhysicsWorld.MayTouch(first, second))
            {
                contact.UsageMask = 0;
                continue;
            }
            var materialA = first.Material ?? PhysicsMaterial.Default;
            var materialB = second.Material ?? PhysicsMaterial.Default;
            // The geometric mean: 0.4 and 0.9 give 0.6. A negative product counts as 0, as its
            // root would be NaN.
            contact.Friction = MathF.Sqrt(Math.Max(materialA.Friction * materialB.Friction, 0));
            var bounciness = Math.Clamp(Math.Max(materialA.Bounciness, materialB.Bounciness), 0, 1);
            var closing = first.ArrivingVelocity - second.ArrivingVelocity;

            contacts.Add(first, second, contact.Key.Key1, contact.Key.Key2);
            Gather(ref contact, ref contact.Contact0, ContactData.MaskContact0, bounciness, closing);
            Gather(ref contact, ref contact.Contact1, ContactData.MaskContact1, bounciness, closing);
            Gather(ref contact, ref contact.Contact2, ContactData.MaskContact2, bounciness, closing);
            Gather(ref contact, ref contact.Contact3, ContactData.MaskContact3, bounciness, closing);
        }
    }

    void Gather(ref ContactData contact, ref ContactData.Contact point, uint mask, float bounciness, Vector3 closing)
    {
        if ((contact.UsageMask & mask) == 0)
            return;
        Vector3 normal = point.Normal;
        var speed = Vector3.Dot(closing, normal);
        // The normal points from first to second, so a positive speed means that they approach.
        // Only a new point bounces, or a lasting contact would be pushed off in each step. At
        // bounciness 0.5, a meeting at 4 m/s gets a bias of 2.
        if (bounciness > 0 && speed > SlowestBounce && (point.Flag & ContactData.Contact.Flags.NewContact) != 0)
            point.Bias = bounciness * speed;
        var middle = (contact.Body1.Data.Position + point.RelativePosition1 + contact.Body2.Data.Position + point.RelativePosition2) * 0.5f;
        contacts.AddPoint(new ContactPoint(middle, normal));
    }

    bool Modify(RigidBodyShape shapeA, RigidBodyShape shapeB, Collider first, Collider second, JVector pointA, JVector pointB,
        JVector normal, bool isPrediction)
    {
        var manifold = default(CollisionManifold);
        // Foreseen contacts have a gap between the shapes, so they keep their single point;
        // touching shapes get a whole manifold.
        if (!isPrediction)
            manifold.BuildManifold(shapeA, shapeB, pointA, pointB, normal);
        ReadOnlySpan<JVector> pointsA = isPrediction ? [pointA] : manifold.ManifoldA;
        ReadOnlySpan<JVector> pointsB = isPrediction ? [pointB] : manifold.ManifoldB;

        var decision = new ModifiableContact(pointsA, normal);
        decision.Ask(first, second, isSecond: false);
        decision.Ask(second, first, isSecond: true);
        if (decision.IsUntouched)
            return true;

        // What was decided differently in earlier steps must not act on.
        if (World.GetArbiter(shapeA.ShapeId, shapeB.ShapeId, out var old))
            old.Handle.Data.UsageMask = 0;
        // Nothing is registered here, so GatherContacts won't see this touch and it must be
        // reported now. Listeners hear of it, but it pushes nobody.
        if (decision.IsWithoutImpulse)
        {
            contacts.Add(first, second, shapeA.ShapeId, shapeB.ShapeId);
            for (var i = 0; i < pointsA.Length; i++)
                if (!decision.IsIgnored(i))
                    contacts.AddPoint(new ContactPoint((pointsA[i] + pointsB[i]) * 0.5f, normal));
            return false;
        }
        // Registers the points that are left, which GatherContacts reports later. Returning false
        // then keeps the library from adding its own contact on top.
        for (var i = 0; i < pointsA.Length; i++)
            if (!decision.IsIgnored(i))
                World.RegisterContact(shapeA.ShapeId, shapeB.ShapeId, shapeA.RigidBody, shapeB.RigidBody, pointsA[i], pointsB[i], normal);
        return false;
    }

    /// <summary>Spares the search for a contact where a shape hovers over a triangle, as every bike on a slope does.</summary>
    static bool IsAbove(IDynamicTreeProxy shape, IDynamicTreeProxy ground)
    {
        if (ground is not MeshPart part || shape is not ConvexPart convex || part.RigidBody.EnableCcd)
            return false;
        ref var data = ref convex.RigidBody.Data;
        var facing = part.Facing;
        // The support point furthest against the facing is the shape's lowest over the triangle.
        // The direction goes into the body's space and the point comes back out of it.
        convex.SupportMap(JVector.ConjugatedTransform(-facing, data.Orientation), out var lowest);
        Vector3 point = data.Position + JVector.Transform(lowest, data.Orientation);
        var height = Vector3.Dot(point - part.GetEdge(0).From, facing);
        // Measured to the triangle's plane, which is never further away than the triangle itself.
        // At a height of 0.05 the pair is skipped, but a continuous body that may fall 0.04 in the
        // step leaves 0.01 and is looked at.
        return height > Clearance && (!convex.RigidBody.EnableCcd || height - GetFall(convex, facing) > Clearance);
    }

    /// <summary>How much nearer a fast shape may come to a surface that faces so, before the step is over.</summary>
    static float GetFall(ConvexPart shape, Vector3 facing)
    {
        ref var data = ref shape.RigidBody.Data;
        var box = shape.WorldBoundingBox;
        // No point of the shape is further from the body's position than this, so the turning
        // speed times it bounds what turning adds.
        var reach = Vector3.Max(Vector3.Abs((Vector3)box.Min - data.Position), Vector3.Abs((Vector3)box.Max - data.Position)).Length();
        var turn = ((Vector3)data.AngularVelocity).Length() * reach;
        // Moving against the facing makes the dot product negative and so adds to the fall: 10 m/s
        // straight down on level ground, without turning, is 0.2 m in a step of 0.02 s. Moving
        // away faster than it turns gives 0.
        return Math.Max(0, turn - Vector3.Dot(data.Velocity, facing)) * Time.FixedDeltaTime;
    }

    static bool Overlap(RigidBodyShape a, RigidBodyShape b)
    {
        ref var dataA = ref a.RigidBody.Data;
        ref var dataB = ref b.RigidBody.Data;
        return NarrowPhase.Overlap(a, b, dataA.Orientation, dataB.Orientation, dataA.Position, dataB.Position);
    }
}
