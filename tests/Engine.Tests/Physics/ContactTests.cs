/*
 * Tests what components hear of contacts: who is told, with which speed, normal and points, and
 * when a contact begins, lasts and ends. Most tests throw a box from Body at a fixed Block, step
 * the world, then compare the Story and Last contact kept by a Witness. Handlers set as Entered
 * run during the steps, so they can check the world at that moment or change it.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

public sealed class ContactTests : PhysicsScene
{
    [Fact]
    public void Both_sides_hear_of_an_impact_with_the_speed_from_before_it()
    {
        var wall = Block(new Vector3(0, 0, 3), Vector3.One).Owner.AddComponent<Witness>();
        var body = Body(Vector3.Zero, body => body.Velocity = default);
        var rider = body.Owner.AddComponent<Witness>();
        var order = new List<string>();
        rider.Entered = contact =>
        {
            order.Add("told");
            // The speed is that of the other side seen from the listener: the wall's 0 minus the
            // body's 8 gives -8. The body's own velocity is already the one after the impact,
            // hence the check below it.
            AssertNear(new Vector3(0, 0, -8), contact.RelativeVelocity);
            Assert.True(body.Velocity.Length() < 1);
        };
        body.Velocity = new Vector3(0, 0, 8);

        RunSteps(30);

        Assert.Equal(["told"], order);
        Assert.Equal("enter stay", rider.Story);
        Assert.Equal("enter stay", wall.Story);
        Assert.Same(wall.Owner, rider.Last.OtherObject);
        Assert.Null(rider.Last.OtherBody);
        Assert.Same(body, wall.Last.OtherBody);
        // A normal points from the other side towards the listener, so the two witnesses get
        // opposite ones for the same touch.
        AssertNear(-Vector3.UnitZ, rider.Last[0].Normal, 1e-3f);
        AssertNear(Vector3.UnitZ, wall.Last[0].Normal, 1e-3f);
        // The near face of the wall lies at 3 - 0.5 = 2.5, and a box meeting it flat touches with
        // the four corners of its face.
        Assert.Equal(2.5f, rider.Last[0].Position.Z, 1);
        Assert.Equal(4, rider.Last.PointCount);
    }

    [Fact]
    public void Two_bodies_hear_the_closing_speed_from_their_own_side()
    {
        var front = Body(new Vector3(0, 0, 3));
        var back = Body(Vector3.Zero);
        var heard = front.Owner.AddComponent<Witness>();
        var closing = 0f;
        heard.Entered = contact => closing = contact.ClosingSpeed;
        front.Velocity = new Vector3(0, 0, 2);
        back.Velocity = new Vector3(0, 0, 12);

        RunSteps(20);

        // 12 - 2 = 10, positive while the two approach, although the listener is the one being
        // caught up with.
        Assert.Equal(10, closing, 3);
        AssertNear(Vector3.UnitZ, heard.Last.Collider.Transform.Forward);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_keeps_its_balance_is_turned_aside_but_not_over(bool keepsBalance)
    {
        var tilted = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 0.5f);
        var body = Body(Vector3.Zero, body => body.KeepsBalance = keepsBalance);
        body.Rotation = tilted;
        body.Velocity = new Vector3(0, 0, 8);
        // The block is placed in the tilted frame, 0.8 to the side and 0.5 up, so the hit is off
        // centre both ways and would turn a free body about more than its own up axis.
        Block(Vector3.Transform(new Vector3(0.8f, 0.5f, 2), tilted), Vector3.One);

        RunSteps(12);

        // The conjugate brings the spin from world space into the body's frame, where Y is the
        // turn aside and X and Z together are the tipping over.
        var spin = Vector3.Transform(body.AngularVelocity, Quaternion.Conjugate(body.Rotation));
        Assert.True(MathF.Abs(spin.Y) > 0.3f);
        Assert.Equal(keepsBalance, new Vector2(spin.X, spin.Z).Length() < 0.01f);

        body.AngularVelocity = Vector3.Zero;
        // KeepsBalance holds back contacts, not forces: an upward push at the front turns the body
        // about X, the very kind of turn the impact could not cause.
        body.AddForceAtPosition(body.Transform.Up, body.Position + body.Transform.Forward, ForceMode.VelocityChange);
        RunSteps(1);
        Assert.True(body.AngularVelocity.Length() > 1);
    }

    [Fact]
    public void Components_of_the_collider_and_of_the_body_are_told_once_each()
    {
        Block(new Vector3(0, 0, 3), Vector3.One);
        var body = Body(Vector3.Zero);
        var onBody = body.Owner.AddComponent<Witness>();
        // The child's collider belongs to the parent's body and sits in front of it, so one touch
        // concerns two objects, and neither may hear of it twice.
        var bumper = new SceneObject("Bumper", body.Owner);
        bumper.Transform.LocalPosition = new Vector3(0, 0, 1);
        bumper.AddComponent<BoxCollider>();
        var onBumper = bumper.AddComponent<Witness>();
        body.Velocity = new Vector3(0, 0, 8);

        RunSteps(20);

        Assert.Equal("enter stay", onBody.Story);
        Assert.Equal("enter stay", onBumper.Story);
    }

    [Fact]
    public void Contacts_last_through_sleep_and_end_when_the_other_goes()
    {
        PhysicsWorld.Gravity = new Vector3(0, -10, 0);
        var floor = Block(new Vector3(0, -1, 0), new Vector3(10, 1, 10));
        var body = Body(Vector3.Zero);
        var heard = body.Owner.AddComponent<Witness>();

        RunSteps(200);
        Assert.True(body.IsSleeping);
        // Hundreds of steps of rest still read as one "stay", and falling asleep must not count as
        // an exit.
        Assert.Equal("enter stay", heard.Story);
        floor.Owner.Destroy();
        RunSteps(3);

        Assert.Equal("enter stay exit", heard.Story);
        Assert.Equal(0, heard.Last.PointCount);
        // The sleeping body has to wake when its support is destroyed, otherwise it would hang in
        // the air.
        Assert.True(body.Velocity.Y < 0);
    }

    [Fact]
    public void Whoever_hears_may_destroy_what_it_hit()
    {
        var wall = Block(new Vector3(0, 0, 3), Vector3.One);
        var onWall = wall.Owner.AddComponent<Witness>();
        var body = Body(Vector3.Zero);
        var heard = body.Owner.AddComponent<Witness>();
        heard.Entered = contact => contact.OtherObject.Destroy();
        body.Velocity = new Vector3(0, 0, 8);

        RunSteps(30);

        // The wall dies inside the enter call, so the exit follows with no stay between. The
        // wall's witness still gets its enter but no exit, as it is gone by then.
        Assert.Equal("enter exit", heard.Story);
        Assert.Equal("enter", onWall.Story);
        Assert.False(wall.IsAlive());
    }
}
