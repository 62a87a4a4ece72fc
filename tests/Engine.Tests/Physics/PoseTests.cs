/*
 * Tests how the pose of a body and that of its transform relate: frames see the transform glide
 * between fixed steps, while the body holds the exact pose of the last step. Tests run frames of a
 * quarter step to look in between. They also write poses in different ways, by transform, by
 * MovePosition or through a parent, and check what follows at once, what follows smoothly and what
 * does not follow.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

public sealed class PoseTests : PhysicsScene
{
    [Fact]
    public void Frame_code_sees_bodies_between_steps_and_fixed_code_as_they_are()
    {
        var body = Body(Vector3.Zero);
        var viewer = body.Owner.AddComponent<Viewer>();
        body.Velocity = new Vector3(0, 0, 10);

        // 40 frames of a quarter step hold 10 fixed steps.
        FrameLoop.RunFrames(40, Step / 4);

        Assert.Equal(10, viewer.InSteps.Count);
        // Fixed code sees whole steps of 10 * 0.02 = 0.2, beginning with the start pose.
        for (var i = 0; i < viewer.InSteps.Count; i++)
            Assert.Equal(i * 0.2f, viewer.InSteps[i], 4);
        // Later frames advance evenly by 10 * 0.005 = 0.05. The first 8, two steps' worth, are
        // left out.
        for (var i = 8; i < 40; i++)
            Assert.Equal(0.05f, viewer.InFrames[i] - viewer.InFrames[i - 1], 4);
    }

    [Fact]
    public void A_jump_is_never_interpolated_and_keeps_the_velocity()
    {
        var body = Body(Vector3.Zero);
        body.Velocity = new Vector3(0, 0, 10);
        // One and a half steps, so the jump comes while the transform is between two poses.
        FrameLoop.RunFrames(6, Step / 4);

        body.Transform.Position = new Vector3(100, 0, 0);
        Assert.Equal(new Vector3(100, 0, 0), body.Position);
        for (var i = 0; i < 8; i++)
        {
            FrameLoop.RunFrames(1, Step / 4);
            // A blend from the old place would show an X between 0 and 100 in one of these frames.
            Assert.Equal(100, body.Transform.Position.X, 3);
        }

        AssertNear(new Vector3(0, 0, 10), body.Velocity);
        body.Transform.Rotation = Rotations.Euler(0, 90, 0);
        // The jump put Z back to 0 and the 8 frames since hold two steps of 0.2. Writing the
        // rotation must not bring the transform's lagging position into the body.
        Assert.Equal(0.4f, body.Position.Z, 3);
    }

    [Fact]
    public void A_moved_body_goes_there_smoothly()
    {
        var body = Body(Vector3.Zero);
        RunSteps(1);

        body.MovePosition(new Vector3(1, 0, 0));
        // The body is at its target at once, while its transform still has to catch up.
        Assert.Equal(new Vector3(1, 0, 0), body.Position);

        var seen = 0f;
        for (var i = 0; i < 8; i++)
        {
            FrameLoop.RunFrames(1, Step / 4);
            // One unit over the 4 frames of a step is 0.25 a frame, with a little room for
            // rounding; going backwards fails too.
            Assert.InRange(body.Transform.Position.X - seen, 0, 0.26f);
            seen = body.Transform.Position.X;
        }
        Assert.Equal(1, seen);
    }

    [Fact]
    public void A_kinematic_body_pushes_on_its_way_and_arrives_exactly()
    {
        var pusher = Body(Vector3.Zero, body => body.IsKinematic = true);
        var pushed = Body(new Vector3(0, 0, 1.1f));

        for (var i = 1; i <= 25; i++)
        {
            pusher.MovePosition(new Vector3(0, 0, i * 0.1f));
            pusher.MoveRotation(Rotations.Euler(0, 0, i));
            RunSteps(1);
        }

        Assert.Equal(new Vector3(0, 0, 2.5f), pusher.Position);
        AssertNear(new Vector3(0, 0, 25), Rotations.ToEuler(pusher.Rotation), 1e-2f);
        // 0.1 a step is 5 units a second, which the pushed box must take over, although the
        // pusher's own velocity reads zero afterwards.
        Assert.InRange(pushed.Velocity.Z, 4.9f, 5.5f);
        Assert.Equal(Vector3.Zero, pusher.Velocity);
    }

    /// <summary>
    /// In 200 quarter steps, one second, the carrier goes 10 units. A kinematic child goes along
    /// with or without a working collider, while a free one stays at 0 in spite of its parent.
    /// </summary>
    [Theory]
    [InlineData(true, true, 10)]
    [InlineData(true, false, 10)]
    [InlineData(false, true, 0)]
    public void Below_a_moving_body_a_kinematic_one_is_carried_and_a_free_one_is_not(bool isKinematic, bool isSolid, float expected)
    {
        var carrier = Body(Vector3.Zero);
        var owner = new SceneObject("Passenger", carrier.Owner);
        owner.Transform.LocalPosition = new Vector3(0, 5, 0);
        owner.AddComponent<BoxCollider>().Enabled = isSolid;
        var passenger = owner.AddComponent<RigidBody>(body => body.IsKinematic = isKinematic);
        carrier.Velocity = new Vector3(0, 0, 10);

        FrameLoop.RunFrames(200, Step / 4);

        // The tolerance is one step of travel, 0.2, and a little more.
        AssertNear(new Vector3(0, 5, expected), passenger.Position, 0.21f);
        AssertNear(passenger.Position, passenger.Transform.Position, 0.21f);
        var above = passenger.Position + new Vector3(0, 5, 0);
        // The ray starts 5 above the passenger and ends at its centre, so it tells whether the
        // collider has come along too, and that a disabled one is not found.
        Assert.Equal(isSolid, PhysicsWorld.Raycast(above, -Vector3.UnitY, 5, LayerMask.All, out var hit));
        Assert.Same(isSolid ? passenger : null, hit.Body);
    }

    [Fact]
    public void A_collider_moved_within_its_body_is_touched_at_its_new_place()
    {
        var body = Body(Vector3.Zero);
        var arm = new SceneObject("Arm", body.Owner);
        arm.AddComponent<SphereCollider>();
        RunSteps(1);

        // Both moves come after the last step, so the ray must see the arm's new offset and the
        // body's new place without another one.
        arm.Transform.LocalPosition = new Vector3(0, 3, 0);
        body.Transform.Position = new Vector3(10, 0, 0);

        Assert.True(PhysicsWorld.Raycast(new Vector3(10, 3, -5), Vector3.UnitZ, 10, LayerMask.All, out var hit));
        Assert.Same(body, hit.Body);
        Assert.Equal(4.5f, hit.Distance, 3);
    }

    sealed class Viewer : Component
    {
        [NotAuthored] public readonly List<float> InSteps = [];
        [NotAuthored] public readonly List<float> InFrames = [];

        protected internal override void OnFixedUpdate() => InSteps.Add(Transform.Position.Z);

        protected internal override void OnUpdate() => InFrames.Add(Transform.Position.Z);
    }
}
