namespace Dova.Engine.Tests.Maths;

public sealed class SmoothTests
{
    [Fact]
    public void Follows_the_spring_formula()
    {
        var velocity = 1f;
        // omega 4, x 0.4, decay 1 / 1.49184, change -10, step -3.9.
        var result = Smooth.Damp(0, 10, ref velocity, 0.5f, 0.1f);

        Assert.Equal(10 - 13.9f / 1.49184f, result, 4);
        Assert.Equal((1 + 4 * 3.9f) / 1.49184f, velocity, 4);
    }

    [Fact]
    public void Arrives_without_overshooting_and_then_rests()
    {
        var velocity = Vector3.UnitX * 500;
        var value = Vector3.Zero;
        var target = new Vector3(1, 0, 0);
        value = Smooth.Damp(value, target, ref velocity, 0.3f, 0.02f);

        Assert.Equal(target, value);
        Assert.Equal(Vector3.Zero, velocity);
    }

    [Fact]
    public void The_largest_speed_holds_for_the_length_of_a_vector()
    {
        var velocity = Vector2.Zero;
        var value = Vector2.Zero;
        for (var i = 0; i < 100; i++)
            value = Smooth.Damp(value, new Vector2(3000, 4000), ref velocity, 0.2f, 0.01f, 5);

        Assert.InRange(velocity.Length(), 4.8f, 5);
        Assert.Equal(0.75f, value.X / value.Y, 4);
    }

    [Fact]
    public void Angles_take_the_shorter_way()
    {
        var velocity = 0f;
        var angle = Smooth.DampAngle(350, 10, ref velocity, 0.2f, 0.02f);

        Assert.InRange(angle, 350.01f, 370);
    }

    [Fact]
    public void A_step_of_no_time_changes_nothing()
    {
        var velocity = 3f;

        Assert.Equal(2, Smooth.Damp(2, 8, ref velocity, 0, 0));
        Assert.Equal(3, velocity);
    }
}
