/*
 * Tests how forces, torques, gravity, damping and explosions become velocity, with numbers that
 * can be worked out by hand for a unit cube and a step of 0.02 s. Pushes are gathered when called
 * and act in the next RunSteps, so each test sets up a body, pushes, steps and then reads the
 * velocities. The scene has no gravity unless a test sets it.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

public sealed class ForceTests : PhysicsScene
{
    /// <summary>
    /// With a push of 4 on 4 kg: Force gives 4 / 4 * 0.02 = 0.02, Acceleration leaves out the mass
    /// for 4 * 0.02 = 0.08, Impulse leaves out the time for 4 / 4 = 1, and VelocityChange leaves
    /// out both.
    /// </summary>
    [Theory]
    [InlineData(ForceMode.Force, 0.02f)]
    [InlineData(ForceMode.Acceleration, 0.08f)]
    [InlineData(ForceMode.Impulse, 1)]
    [InlineData(ForceMode.VelocityChange, 4)]
    public void A_push_is_in_the_velocity_after_one_step_and_not_before(ForceMode mode, float expected)
    {
        var body = Body(Vector3.Zero, body => body.Mass = 4);
        RunSteps(1);

        body.AddForce(new Vector3(4, 0, 0), mode);
        Assert.Equal(Vector3.Zero, body.Velocity);
        RunSteps(1);

        AssertNear(new Vector3(expected, 0, 0), body.Velocity, 1e-6f);
        // The new velocity already moves the body in the step that applies the push.
        AssertNear(new Vector3(expected * Step, 0, 0), body.Position, 1e-6f);
        // A second step without a push shows that the first was used up and is not applied again.
        RunSteps(1);
        AssertNear(new Vector3(expected, 0, 0), body.Velocity, 1e-6f);
    }

    [Fact]
    public void Gravity_and_a_written_velocity_act_in_the_same_step()
    {
        PhysicsWorld.Gravity = new Vector3(0, -10, 0);
        var falling = Body(Vector3.Zero);
        var floating = Body(new Vector3(5, 0, 0), body => body.UseGravity = false);

        falling.Velocity = new Vector3(0, 3, 0);
        Assert.Equal(new Vector3(0, 3, 0), falling.Velocity);
        RunSteps(1);

        // 3 - 10 * 0.02 = 2.8: the written velocity is the base that gravity adds to.
        AssertNear(new Vector3(0, 2.8f, 0), falling.Velocity, 1e-6f);
        Assert.Equal(Vector3.Zero, floating.Velocity);
    }

    [Fact]
    public void A_push_off_the_centre_of_mass_also_turns()
    {
        var body = Body(Vector3.Zero, body =>
        {
            body.Mass = 6;
            body.CenterOfMass = new Vector3(0, 1, 0);
        });

        body.AddForceAtPosition(new Vector3(0, 0, 2), new Vector3(0.5f, 1, 0), ForceMode.VelocityChange);
        RunSteps(1);

        // A cube of 6 kg and 1 m has an inertia of 1.
        AssertNear(new Vector3(0, 0, 2), body.Velocity, 1e-5f);
        // The arm from the centre of mass is (0.5, 0, 0). Crossed with the push of 2 along Z it
        // gives -1 about Y, times 6 kg is -6, over an inertia of 1.
        AssertNear(new Vector3(0, -6, 0), body.AngularVelocity, 1e-4f);
        // One unit along X from the centre, a spin of -6 about Y adds 6 along Z to the body's own
        // 2.
        AssertNear(new Vector3(0, 0, 2 + 6), body.GetPointVelocity(body.WorldCenterOfMass + Vector3.UnitX), 1e-4f);
    }

    /// <summary>
    /// A unit cube of 36 kg has an inertia of 36 / 6 = 6, so a torque of 6 gives 6 / 6 * 0.02 =
    /// 0.02 as Force and 1 as Impulse. The other two modes leave the inertia out.
    /// </summary>
    [Theory]
    [InlineData(ForceMode.Force, 0.02f)]
    [InlineData(ForceMode.Impulse, 1)]
    [InlineData(ForceMode.Acceleration, 0.12f)]
    [InlineData(ForceMode.VelocityChange, 6)]
    public void Torque_turns_by_inertia_or_at_once(ForceMode mode, float expected)
    {
        var body = Body(Vector3.Zero, body => body.Mass = 36);

        body.AddTorque(new Vector3(0, 6, 0), mode);
        RunSteps(1);

        AssertNear(new Vector3(0, expected, 0), body.AngularVelocity, 1e-5f);
    }

    [Fact]
    public void Damping_takes_its_share_a_second_and_turning_has_a_limit()
    {
        var body = Body(Vector3.Zero, body =>
        {
            body.LinearDamping = 0.5f;
            body.MaxAngularSpeed = 3;
        });
        body.Velocity = new Vector3(10, 0, 0);
        body.AddTorque(new Vector3(0, 50, 0), ForceMode.VelocityChange);

        RunSteps(50);

        // Each step takes 0.5 * 0.02 = 1 % of the speed, so 0.99 is left 50 times over. The spin
        // of 50 asked for is cut to the limit of 3 and stays there, as Body sets angular damping
        // to 0.
        Assert.Equal(10 * MathF.Pow(0.99f, 50), body.Velocity.X, 3);
        Assert.Equal(3, body.AngularVelocity.Length(), 3);
    }

    /// <summary>
    /// Halfway out, 10 * (1 - 5 / 10) = 5, whatever the mass, and nothing is left at the edge. An
    /// upward value of 5 turns the push as if it came from 5 below, at 45 degrees, giving 5 *
    /// 0.7071 = 3.5355 both out and up. The fall-off still uses the true distance of 5.
    /// </summary>
    [Theory]
    [InlineData(5, 5, 0, 0)]
    [InlineData(10, 0, 0, 0)]
    [InlineData(5, 0, 3.535534f, 5)]
    public void An_explosion_falls_off_evenly_and_can_lift(float distance, float outward, float lift, float upward)
    {
        var body = Body(new Vector3(distance, 0, 0), body => body.Mass = 20);

        body.AddExplosion(10, Vector3.Zero, 10, upward);
        RunSteps(1);

        AssertNear(new Vector3(upward > 0 ? lift : outward, lift, 0), body.Velocity, 1e-4f);
    }
}
