/*
 * Tests what an IContactModifier may do to a contact before it acts on the bodies: ignore all or
 * some of its points, or take away its impulse. Rammer sends a box along +Z with a test's lambda
 * as its modifier and a Witness that records what is heard. The lambda runs while RunSteps steps
 * the world, so it captures locals of the test, either to report back or to be switched between
 * runs.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

public sealed class ContactModifierTests : PhysicsScene
{
    [Fact]
    public void Ignored_contacts_neither_act_nor_are_told()
    {
        Block(new Vector3(0, 0, 3), Vector3.One);
        Vector3? firstNormal = null;
        var (body, heard) = Rammer((ref ModifiableContact contact) =>
        {
            firstNormal ??= contact.Normal;
            for (var i = 0; i < contact.PointCount; i++)
                contact.Ignore(i);
        });

        RunSteps(60);

        AssertNear(-Vector3.UnitZ, firstNormal!.Value, 1e-2f);
        // 60 steps of 0.02 s at 8 units a second carry the box 9.6 units, well past the block at
        // 3, so an unchanged speed means that it went straight through.
        AssertNear(new Vector3(0, 0, 8), body.Velocity);
        Assert.Empty(heard.Heard);
    }

    [Theory]
    [InlineData(CollisionDetection.Discrete)]
    [InlineData(CollisionDetection.Continuous)]
    public void Without_impulse_bodies_pass_through_each_other_and_are_told(CollisionDetection detection)
    {
        var obstacle = Body(new Vector3(0, 0, 3));
        var told = obstacle.Owner.AddComponent<Witness>();
        var (body, heard) = Rammer((ref ModifiableContact contact) =>
        {
            if (contact.OtherBody == obstacle)
                contact.RemoveImpulse();
        });
        body.CollisionDetection = detection;

        RunSteps(60);

        AssertNear(new Vector3(0, 0, 8), body.Velocity);
        AssertNear(Vector3.Zero, obstacle.Velocity);
        Assert.Equal("enter stay exit", heard.Story);
        Assert.Equal("enter stay exit", told.Story);
    }

    [Fact]
    public void A_contact_that_acted_stops_acting_once_it_is_ignored()
    {
        PhysicsWorld.Gravity = new Vector3(0, -10, 0);
        Block(new Vector3(0, -1, 0), new Vector3(10, 1, 10));
        // Captured by the lambda, so changing it later changes the rule for a contact that already
        // carries the body.
        var isSolid = true;
        var (body, _) = Rammer((ref ModifiableContact contact) =>
        {
            if (!isSolid)
                contact.IgnoreAll();
        });
        // Rammer starts the body at 8 along Z; it has to stand still here to rest on the floor,
        // whose top is at -0.5.
        body.Velocity = Vector3.Zero;
        RunSteps(20);
        Assert.Equal(0, body.Position.Y, 1);

        isSolid = false;
        RunSteps(50);

        // One second of free fall at 10 is about 5 units, so -4 leaves room for a late start but
        // not for a floor that still holds.
        Assert.True(body.Position.Y < -4);
    }

    [Fact]
    public void Single_points_can_be_ignored()
    {
        PhysicsWorld.Gravity = new Vector3(0, -10, 0);
        Block(new Vector3(0, -1, 0), new Vector3(10, 1, 10));
        var (body, _) = Rammer((ref ModifiableContact contact) =>
        {
            for (var i = 0; i < contact.PointCount; i++)
                if (contact.GetPosition(i).X > 0)
                    contact.Ignore(i);
        });
        body.Velocity = Vector3.Zero;

        RunSteps(20);

        // Only its left side is carried: it tips over to the right.
        Assert.True(Vector3.Transform(Vector3.UnitX, body.Rotation).Y < -0.05f);
    }

    static (RigidBody, Witness) Rammer(Rule rule)
    {
        var body = Body(Vector3.Zero);
        body.ContactModifier = new Modifier(rule);
        body.Velocity = new Vector3(0, 0, 8);
        return (body, body.Owner.AddComponent<Witness>());
    }

    /// <summary>
    /// A delegate of its own is needed because Action cannot take its argument by ref, and the rule
    /// must change the caller's contact.
    /// </summary>
    delegate void Rule(ref ModifiableContact contact);

    sealed class Modifier(Rule rule) : IContactModifier
    {
        public void Modify(ref ModifiableContact contact) => rule(ref contact);
    }
}
