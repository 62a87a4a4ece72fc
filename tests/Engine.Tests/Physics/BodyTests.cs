/*
 * Sets up bodies and colliders, runs a number of physics steps and compares the outcome with
 * values from mechanics. Fifty steps make one second, on which the expected distances and angles
 * rest. Scene setup, stepping and tolerant comparison come from the inherited helpers.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

public sealed class BodyTests : PhysicsScene
{
    [Fact]
    public void Colliders_belong_to_the_nearest_body_above_and_follow_its_coming_and_going()
    {
        var root = new SceneObject("Root");
        var child = new SceneObject("Child", root);
        var collider = child.AddComponent<BoxCollider>();
        Assert.Null(collider.Body);

        var outer = root.AddComponent<RigidBody>();
        Assert.Same(outer, collider.Body);
        var inner = child.AddComponent<RigidBody>();
        Assert.Same(inner, collider.Body);
        Assert.Empty(outer.Colliders);

        inner.Destroy();
        // The collider is checked against the outer body only after a step, once the destroyed one
        // is gone.
        RunSteps(1);
        Assert.Same(outer, collider.Body);
        child.SetParent(null);
        Assert.Null(collider.Body);
        // A collider without a body can still be hit by a ray.
        Assert.True(PhysicsWorld.Raycast(new Vector3(0, 5, 0), -Vector3.UnitY, 9, LayerMask.All, out var hit));
        Assert.Same(collider, hit.Collider);
    }

    [Fact]
    public void The_centre_of_mass_is_the_middle_of_the_colliders_or_what_is_set()
    {
        var owner = new SceneObject("Body");
        owner.AddComponent<BoxCollider>(box => box.Center = new Vector3(0, 0, 1));
        owner.AddComponent<BoxCollider>(box => box.Center = new Vector3(0, 0, 4));
        // A trigger has no share in the mass. If it counted, the centre would be pulled far along
        // x instead of lying at z = (1 + 4) / 2 = 2.5.
        owner.AddComponent<BoxCollider>(box => (box.Center, box.IsTrigger) = (new Vector3(50, 0, 0), true));
        owner.Transform.Position = new Vector3(10, 0, 0);
        // Damping would slow the spin and spoil the angle expected after one second.
        var body = owner.AddComponent<RigidBody>(body => body.AngularDamping = 0);

        AssertNear(new Vector3(0, 0, 2.5f), body.CenterOfMass);
        AssertNear(new Vector3(10, 0, 2.5f), body.WorldCenterOfMass);
        body.CenterOfMass = new Vector3(0, -1, 0);
        body.AddTorque(new Vector3(0, 0, 1), ForceMode.VelocityChange);
        RunSteps(50);

        AssertNear(new Vector3(10, -1, 0), body.WorldCenterOfMass);
        // The spin of 1 radian per second goes around the centre of mass at (10, -1, 0), with the
        // body's origin one unit above it. After a second the origin has swung to about (9.16,
        // -0.46, 0) while the centre stays put.
        AssertNear(new Vector3(10 - MathF.Sin(1), -1 + MathF.Cos(1), 0), body.Position, 1e-2f);
    }

    [Fact]
    public void A_sleeper_hangs_in_the_air_until_something_hits_it()
    {
        PhysicsWorld.Gravity = new Vector3(0, -10, 0);
        var sleeper = Body(Vector3.Zero);
        sleeper.Sleep();
        RunSteps(50);
        Assert.Equal(Vector3.Zero, sleeper.Position);
        Assert.True(sleeper.IsSleeping);

        // Without gravity the ball flies level and meets the sleeper within the first third of a
        // second, leaving time for the fall.
        var ball = Body(new Vector3(0, 0, -3), body => body.UseGravity = false);
        ball.Velocity = new Vector3(0, 0, 10);
        RunSteps(50);

        Assert.False(sleeper.IsSleeping);
        // Below its start because gravity acts again, and ahead of it because of the push.
        Assert.True(sleeper.Position is { Y: < -1, Z: > 1 });
    }

    [Theory]
    [InlineData(0, 0, 5)]
    [InlineData(0.7f, 0, 1.8f)]
    [InlineData(0.2f, 0.8f, 3.8f)]
    public void Surfaces_rub_and_bounce(float friction, float bounciness, float reach)
    {
        // Without friction the body covers 5 m in the second. With 0.7 it stops after v² / (2 *
        // friction * g) = 25 / 14 = 1.8 m.
        PhysicsWorld.Gravity = new Vector3(0, -10, 0);
        var material = new PhysicsMaterial { Friction = friction, Bounciness = bounciness };
        Block(new Vector3(0, -1, 0), new Vector3(50, 1, 50)).Material = material;
        var body = Body(new Vector3(0, bounciness > 0 ? 2 : 0, 0), size: new Vector3(2, 1, 2));
        body.GetComponent<BoxCollider>()!.Material = material;
        body.Velocity = new Vector3(5, 0, 0);
        var highest = 0f;

        for (var i = 0; i < 50; i++)
        {
            RunSteps(1);
            // The fall of 2 m takes about 0.63 s, or 32 steps. Earlier heights belong to the fall
            // and would hide the rebound.
            if (i > 35)
                highest = Math.Max(highest, body.Position.Y);
        }

        Assert.Equal(reach, body.Position.X, 0.6f);
        // After a fall of 2 m.
        Assert.Equal(2 * bounciness * bounciness, highest, 0.25f);
    }

    [Fact]
    public void A_convex_mesh_and_a_scaled_mirrored_one_are_touched_where_they_are_seen()
    {
        Vector3[] tent = [new(-1, 0, -1), new(1, 0, -1), new(0, 1, -1), new(-1, 0, 1), new(1, 0, 1), new(0, 1, 1)];
        var mesh = new Mesh { Vertices = tent, Submeshes = [[0, 2, 1, 3, 4, 5, 0, 3, 2, 2, 3, 5, 1, 2, 4, 2, 5, 4, 0, 1, 3, 1, 4, 3]] };
        foreach (var isConvex in new[] { true, false })
        {
            var owner = new SceneObject("Tent");
            // The negative x mirrors the mesh and so reverses its winding; the normal below must
            // still point outwards.
            owner.Transform.LocalScale = new Vector3(-2, 3, 2);
            owner.AddComponent<MeshCollider>(collider => (collider.Mesh, collider.IsConvex) = (mesh, isConvex));

            Assert.True(PhysicsWorld.Raycast(new Vector3(1, 9, 0), -Vector3.UnitY, 20, LayerMask.All, out var hit));
            // The ridge is now at height 3 and the foot at x = 2, so at x = 1 the roof is 1.5 high
            // and the ray from 9 travels 7.5. The last argument is a number of decimals, not a
            // tolerance.
            Assert.Equal(7.5f, hit.Distance, 2);
            AssertNear(Vector3.Normalize(new Vector3(3, 2, 0)), hit.Normal, 1e-2f);
            // Removed at once, so that the ray of the next round meets only its own tent.
            owner.DestroyNow();
        }
    }
}
