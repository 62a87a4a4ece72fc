namespace Dova.Engine.Tests.Maths;

public sealed class NumbersTests
{
    [Theory]
    [InlineData(0, 270, -90)]
    [InlineData(350, 10, 20)]
    [InlineData(0, 180, 180)]
    [InlineData(180, 0, 180)]
    [InlineData(-10, -730, 0)]
    public void Angle_differences_take_the_shorter_way(float from, float to, float expected) =>
        Assert.Equal(expected, Angles.Delta(from, to), 3);

    [Fact]
    public void Signed_angles_follow_the_turn_about_the_axis()
    {
        Assert.Equal(90, Angles.Signed(Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), 3);
        Assert.Equal(-90, Angles.Signed(Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), 3);
        Assert.Equal(90, Angles.Signed(Vector2.UnitX, Vector2.UnitY), 3);
        Assert.Equal(0, Angles.Signed(Vector3.Zero, Vector3.UnitZ, Vector3.UnitY));
    }

    [Theory]
    [InlineData(2.5f, 2, 0.5f, 1.5f)]
    [InlineData(-0.5f, 2, 1.5f, 0.5f)]
    [InlineData(4, 2, 0, 0)]
    [InlineData(1, 0, 0, 0)]
    public void Numbers_run_round_or_back_and_forth(float value, float length, float repeated, float pingPong)
    {
        Assert.Equal(repeated, Numbers.Repeat(value, length), 5);
        Assert.Equal(pingPong, Numbers.PingPong(value, length), 5);
    }

    [Fact]
    public void Moving_toward_a_target_stops_there()
    {
        Assert.Equal(-2, Numbers.MoveTowards(0, -5, 2));
        Assert.Equal(5, Numbers.MoveTowards(4, 5, 2));
        Assert.Equal(-10, Angles.MoveTowards(0, 340, 10));
        Assert.Equal(new Vector3(0, 3, 0), Vectors.MoveTowards(Vector3.Zero, new Vector3(0, 9, 0), 3));
        Assert.Equal(Vector3.One, Vectors.MoveTowards(Vector3.One, Vector3.One, 0));
    }

    [Theory]
    [InlineData(0, 1, 0, 0, 0, 1)]
    [InlineData(0, 3, 0, 0, -1, 0)]
    [InlineData(1, 2, 3, -2, 0.5f, 7)]
    public void The_shortest_turn_leads_from_one_direction_to_the_other(float x1, float y1, float z1, float x2, float y2, float z2)
    {
        var to = new Vector3(x2, y2, z2);
        var turned = Vector3.Transform(new Vector3(x1, y1, z1), Rotations.FromTo(new Vector3(x1, y1, z1), to));

        Assert.Equal(0, (Vector3.Normalize(turned) - Vector3.Normalize(to)).Length(), 5);
    }

    [Fact]
    public void A_seed_repeats_its_sequence()
    {
        var random = new RandomSource(7);
        var first = Draw();
        random.Reseed(7);

        Assert.Equal(first, Draw());
        Assert.Equal(200, first.Distinct().Count());
        Assert.All(first, value => Assert.InRange(value, -1, 3));
        Assert.InRange(first.Average(), 0.7f, 1.3f);

        float[] Draw() => [.. Enumerable.Range(0, 200).Select(_ => random.Range(-1f, 3f))];
    }
}
