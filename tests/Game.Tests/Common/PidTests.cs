/*
 * Checks a scalar PID's integral memory and drives a quaternion controller in a small hand-written
 * simulation of a spinning body.
 */
using Dova.Engine;
using VellPhysics.Common;

namespace Dova.Game.Tests;

public sealed class PidTests
{
    const float Step = 0.02f;

    [Fact]
    public void Another_integral_gain_forgets_what_was_gathered()
    {
        var pid = new PID(0, 1, 0);
        pid.Update(1, 1);
        // Setting the same gain keeps the sum: 1 + 1 = 2. Changing it to 2 clears the sum, giving
        // 2 * 1; a kept sum would give 2 * 3 = 6.
        pid.Ki = 1;
        Assert.Equal(2, pid.Update(1, 1));

        pid.Ki = 2;

        Assert.Equal(2, pid.Update(1, 1));
    }

    [Theory]
    [InlineData(-1, 0, 0, "kp")]
    [InlineData(0, -1, 0, "ki")]
    [InlineData(0, 0, -1, "kd")]
    public void Negative_gains_are_refused_by_name(float kp, float ki, float kd, string name)
    {
        var error = Assert.Throws<ArgumentOutOfRangeException>(() => new PidQuaternionController(kp, ki, kd));

        Assert.Equal(name, error.ParamName);
        // Only the start is compared, because .NET appends the parameter name to the message.
        Assert.StartsWith($"{name} must be a non-negative number.", error.Message);
    }

    /// <summary>Whatever way a body lies and spins, it ends up as wanted and at rest.</summary>
    [Theory]
    [InlineData(0, 90, 0)]
    [InlineData(0, 0, 170)]
    [InlineData(-60, 200, 30)]
    public void A_body_is_turned_to_where_it_should_point(float pitch, float heading, float bank)
    {
        var controller = new PidQuaternionController(60, 0, 0.1f);
        var (rotation, spin) = (Rotations.Euler(pitch, heading, bank), new Vector3(1, -2, 0.5f));
        var wanted = Rotations.Euler(10, 20, 0);

        for (var i = 0; i < 300; i++)
        {
            // Spin is updated first and the new spin then turns the body. Normalizing each step
            // stops rounding errors from building up over the 300 steps.
            spin += controller.ComputeRequiredAngularAcceleration(rotation, wanted, spin, Step) * Step;
            rotation = Quaternion.Normalize(Rotations.AngleAxis(spin.Length() * Step * Angles.ToDegrees, spin) * rotation);
        }

        Assert.InRange(Angles.Between(rotation, wanted), 0, 0.5f);
        Assert.InRange(spin.Length(), 0, 0.01f);
    }
}
