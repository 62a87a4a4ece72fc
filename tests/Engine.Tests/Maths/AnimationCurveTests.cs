namespace Dova.Engine.Tests.Maths;

public sealed class AnimationCurveTests
{
    [Fact]
    public void A_curve_without_keys_is_zero() => Assert.Equal(0, new AnimationCurve().Evaluate(3));

    [Theory]
    [InlineData(-1, 1)]
    [InlineData(0, 1)]
    [InlineData(0.25f, 1.3125f)]
    [InlineData(1, 3)]
    [InlineData(9, 3)]
    public void Eases_between_its_ends_and_holds_outside(float time, float expected) =>
        Assert.Equal(expected, AnimationCurve.Ease(0, 1, 1, 3).Evaluate(time), 5);

    [Fact]
    public void Weights_of_a_third_change_nothing_and_others_bend_the_curve()
    {
        var plain = new AnimationCurve(new Keyframe(0, 0, 0, 2), new Keyframe(2, 1, -1, 0));
        var third = new AnimationCurve(new Keyframe(0, 0, 0, 2, WeightedMode.Out, 0, 0.33334f), new Keyframe(2, 1, -1, 0));
        var heavy = new AnimationCurve(new Keyframe(0, 0, 0, 2, WeightedMode.Out, 0, 0.9f), new Keyframe(2, 1, -1, 0));

        Assert.Equal(plain.Evaluate(0.7f), third.Evaluate(0.7f), 3);
        Assert.True(heavy.Evaluate(0.7f) > plain.Evaluate(0.7f) + 0.1f);
        Assert.Equal(1, heavy.Evaluate(2), 4);
    }

    [Theory]
    [InlineData(CurveWrap.Loop, 2.5f, 1.5f)]
    [InlineData(CurveWrap.Loop, 0.5f, 1.5f)]
    [InlineData(CurveWrap.PingPong, 2.25f, 1.75f)]
    [InlineData(CurveWrap.PingPong, 0.75f, 1.25f)]
    public void Goes_on_outside_its_keys_as_told(CurveWrap wrap, float time, float expected)
    {
        var curve = AnimationCurve.Linear(1, 1, 2, 2);
        curve.Before = curve.After = wrap;

        Assert.Equal(expected, curve.Evaluate(time), 4);
    }

    [Fact]
    public void Reads_what_people_write()
    {
        var rising = Json.Read<AnimationCurve>("[[0, 0], [1, 10], [2, 10], [3, 40]]")!;
        var previous = 0f;
        for (var t = 0f; t <= 3; t += 0.05f)
        {
            Assert.True(rising.Evaluate(t) >= previous - 1e-4f);
            previous = rising.Evaluate(t);
        }
        Assert.Equal(10, rising.Evaluate(1.5f), 4);
        Assert.Equal(0.8f, Json.Read<AnimationCurve>("0.8")!.Evaluate(5));
        Assert.Equal(1, Json.Read<AnimationCurve>("[[0, 1, Infinity], [1, 4, 0]]")!.Evaluate(0.99f));
        Assert.Throws<Newtonsoft.Json.JsonSerializationException>(() => Json.Read<AnimationCurve>("[[0]]"));
    }

    [Fact]
    public void Comes_back_from_JSON_as_it_went()
    {
        var curve = new AnimationCurve(new Keyframe(0, 1, 0, 2, WeightedMode.Out, 0, 0.5f), new Keyframe(2, 5, float.PositiveInfinity, 1))
        {
            After = CurveWrap.Loop,
        };
        var copy = Json.Read<AnimationCurve>(Json.Write(curve))!;

        Assert.Equal(curve.Keys.ToArray(), copy.Keys.ToArray());
        Assert.Equal(CurveWrap.Loop, copy.After);
    }

    [Fact]
    public void Gradients_blend_colour_and_opacity_apart()
    {
        var gradient = Json.Read<Gradient>("""
            {
              "ColorKeys": [{ "Color": "#ff0000", "Time": 0 }, { "Color": [0, 0, 1], "Time": 0.5 }],
              "AlphaKeys": [{ "Alpha": 1, "Time": 0 }, { "Alpha": 0, "Time": 1 }]
            }
            """)!;

        Assert.Equal(new Color(0.5f, 0, 0.5f, 0.75f), gradient.Evaluate(0.25f));
        Assert.Equal(new Color(0, 0, 1, 0), gradient.Evaluate(2));
    }
}
