/*
 * Runs functions that thin, merge, quantize or fit the keys of an animation curve on short inputs
 * with known results. A table names each case and holds its values, the call and the expected
 * keys, and one theory goes through it by name. A separate test covers input through which no line
 * can be fitted.
 */
using Dova.Engine;
using static Dova.Animation.CurveSimplification;

namespace Dova.Game.Tests;

public sealed class CurveSimplificationTests
{
    /// <summary>Values are given a second apart. Without a result, the very input comes back.</summary>
    static readonly Dictionary<string, (float[] Values, Func<Keyframe[], Keyframe[]> Thin, (float, float)[]? Kept)> Table = new()
    {
        ["a peak beyond epsilon"] = ([0, 0.5f, 0], keys => RamerDouglasPeucker(keys, 0.25f), [(0, 0), (1, 0.5f), (2, 0)]),
        ["a peak at epsilon"] = ([0, 0.5f, 0], keys => RamerDouglasPeucker(keys, 0.5f), [(0, 0), (2, 0)]),
        ["a tie"] = ([0, 1, 1, 0], keys => RamerDouglasPeucker(keys, 0.9f), [(0, 0), (1, 1), (3, 0)]),
        ["a negative epsilon"] = ([0, 1, 2], keys => RamerDouglasPeucker(keys, -1), [(0, 0), (2, 2)]),
        ["one key"] = ([3], keys => RamerDouglasPeucker(keys, 1), null),
        ["small areas go"] = ([0, 0.1f, 0, 3, 0], keys => VisvalingamWhyatt(keys, 1), [(0, 0), (2, 0), (3, 3), (4, 0)]),
        ["merging takes the first key too"] = ([0, 1, 2], keys => OptimizeCurveByMerging(keys, 0), [(1, 1), (2, 2)]),
        ["corners stay"] = ([0, 0, 0, 5], keys => OptimizeCurveByMergingWithAngleThreshold(keys, 0), [(0, 0), (2, 0), (3, 5)]),
        ["halves go to the even level"] =
            ([0, 0.25f, 0.5f, 0.75f, 1], keys => QuantizeAnimationCurve(keys, 3), [(0, 0), (1, 0), (2, 0.5f), (3, 1), (4, 1)]),
        ["one level"] = ([0, 1], keys => QuantizeAnimationCurve(keys, 1), null),
        ["equal values"] = ([2, 2, 2], keys => QuantizeAnimationCurve(keys, 4), null),
        ["levels, then areas"] = ([0, 0.1f, 0, 1], keys => QuantizeAndOptimizeAnimationCurve(keys, 2, 0), [(0, 0), (2, 0), (3, 1)]),
        ["an area at the threshold"] = ([0, 1, 0], keys => OptimizeCurveByCurvatureThreshold(keys, 1), [(0, 0), (2, 0)]),
        ["a zig-zag"] = ([0, 1, 0, 1, 0], keys => OptimizeLinearKeyframes(keys, 0.01f), [(0, 0), (1, 1), (2, 0), (3, 1), (4, 0)]),
        ["two straight runs"] = ([0, 1, 2, 2, 2], keys => OptimizeLinearKeyframes(keys, 0.01f), [(0, 0), (2, 2), (4, 2)]),
        ["a fitted line"] = ([0, 3, 0], keys => ApproximateCurveByLeastSquares(keys, 1), [(0, 1), (1, 1), (2, 1)]),
        ["too few to fit"] = ([0, 1, 0], keys => ApproximateCurveByLeastSquares(keys, 3), null),
    };

    /// <summary>
    /// Only the names become test data, and each test looks up its delegate and arrays in the
    /// table. In the tie, both middle keys lie 1 from the line between the ends. The first is kept,
    /// and the other is then only about half away from the new line, below 0.9, and goes.
    /// </summary>
    public static TheoryData<string> Cases => [.. Table.Keys];

    [Theory]
    [MemberData(nameof(Cases))]
    public void Keys_are_thinned(string name)
    {
        var (values, thin, kept) = Table[name];
        // The index serves as the time, so 0, 0.5, 0 become keys at 0, 1 and 2. For three levels,
        // 0.25 and 0.75 fall halfway between two and go to the even ones, 0 and 1.
        Keyframe[] keys = [.. values.Select((value, time) => new Keyframe(time, value))];

        // Where nothing can be done, the same array has to come back and not an equal copy. A fit
        // of degree 3, for one, needs four keys and is given three.
        if (kept == null)
            Assert.Same(keys, thin(keys));
        else
            Assert.Equal(kept, thin(keys).Select(key => (key.Time, key.Value)));
    }

    [Fact]
    public void No_line_is_fitted_without_a_degree_or_through_one_moment()
    {
        Keyframe[] keys = [new(0.1f, 0), new(0.1f, 1), new(0.1f, 5)];

        // The degree is checked before the number of keys, so even an empty array throws.
        Assert.Throws<ArgumentException>(() => ApproximateCurveByLeastSquares([], 0));
        // Keys that share one time leave the slope undefined, so the input comes back as it is.
        Assert.Same(keys, ApproximateCurveByLeastSquares(keys, 1));
    }
}
