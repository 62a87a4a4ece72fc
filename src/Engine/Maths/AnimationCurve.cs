using Newtonsoft.Json;

namespace Dova.Engine;

/// <summary>How a curve goes on before its first and after its last key.</summary>
public enum CurveWrap { Clamp, Loop, PingPong }

/// <summary>
/// A value over time (or speed, distance, level) that runs smoothly through its keys. Without keys it is 0 everywhere.
/// JSON: a number, or a list of keys [time, value], [time, value, slope] or [time, value, slope before, slope after].
/// Keys without slopes are joined smoothly and without overshooting.
/// </summary>
[JsonConverter(typeof(AnimationCurveConverter))]
public sealed class AnimationCurve
{
    const float PlainWeight = 1 / 3f;

    [Authored] Keyframe[] keys;

    /// <summary>How it goes on before the first key.</summary>
    public CurveWrap Before;

    /// <summary>How it goes on after the last key.</summary>
    public CurveWrap After;

    public AnimationCurve() => keys = [];

    /// <summary>In any order; two keys at one time make a jump.</summary>
    public AnimationCurve(params ReadOnlySpan<Keyframe> keys)
    {
        this.keys = keys.ToArray();
        // Insertion keeps the order of keys at one time, which makes a jump.
        for (var i = 1; i < keys.Length; i++)
            for (var j = i; j > 0 && this.keys[j].Time < this.keys[j - 1].Time; j--)
                (this.keys[j], this.keys[j - 1]) = (this.keys[j - 1], this.keys[j]);
    }

    /// <summary>The keys in order of time.</summary>
    [JsonIgnore] public ReadOnlySpan<Keyframe> Keys => keys;

    /// <summary>The time of the last key, 0 without keys.</summary>
    public float Duration => keys.Length > 0 ? keys[^1].Time : 0;

    /// <summary>The same value at all times.</summary>
    public static AnimationCurve Constant(float value) => new(new Keyframe(0, value));

    /// <summary>A straight line between two keys.</summary>
    public static AnimationCurve Linear(float startTime, float startValue, float endTime, float endValue)
    {
        var slope = startTime == endTime ? 0 : (endValue - startValue) / (endTime - startTime);
        return new(new Keyframe(startTime, startValue, slope, slope), new Keyframe(endTime, endValue, slope, slope));
    }

    /// <summary>Starts and ends level.</summary>
    public static AnimationCurve Ease(float startTime, float startValue, float endTime, float endValue) =>
        new(new Keyframe(startTime, startValue), new Keyframe(endTime, endValue));

    /// <summary>Runs through the points (time, value) smoothly and without overshooting.</summary>
    public static AnimationCurve Through(params ReadOnlySpan<Vector2> points)
    {
        Span<Keyframe> keys = new Keyframe[points.Length];
        for (var i = 0; i < points.Length; i++)
            keys[i] = new Keyframe(points[i].X, points[i].Y, float.NaN, float.NaN);
        var curve = new AnimationCurve(keys);
        curve.FillSlopes();
        return curve;
    }

    /// <summary>The value at the time; allocates nothing.</summary>
    public float Evaluate(float time)
    {
        if (keys.Length == 0)
            return 0;
        time = Wrap(time);
        var next = FirstAfter(time);
        if (next == 0)
            return keys[0].Value;
        return next == keys.Length ? keys[^1].Value : Between(in keys[next - 1], in keys[next], time);
    }

    /// <summary>Gives keys whose slopes aren't numbers the slopes that suit their neighbours.</summary>
    internal void FillSlopes()
    {
        for (var i = 0; i < keys.Length; i++)
        {
            ref var key = ref keys[i];
            if (!float.IsNaN(key.InTangent) && !float.IsNaN(key.OutTangent))
                continue;
            var before = i > 0 ? Slope(keys[i - 1], key) : float.NaN;
            var after = i < keys.Length - 1 ? Slope(key, keys[i + 1]) : float.NaN;
            // The harmonic mean keeps a rising stretch rising; a peak gets a level key.
            var slope = float.IsNaN(before) ? after
                : float.IsNaN(after) ? before
                : before * after <= 0 ? 0 : 2 * before * after / (before + after);
            if (float.IsNaN(slope))
                slope = 0;
            if (float.IsNaN(key.InTangent))
                key.InTangent = slope;
            if (float.IsNaN(key.OutTangent))
                key.OutTangent = slope;
        }

        static float Slope(Keyframe from, Keyframe to) => to.Time > from.Time ? (to.Value - from.Value) / (to.Time - from.Time) : float.NaN;
    }

    float Wrap(float time)
    {
        var start = keys[0].Time;
        var length = keys[^1].Time - start;
        var mode = time < start ? Before : time > start + length ? After : CurveWrap.Clamp;
        return mode switch
        {
            CurveWrap.Loop => start + Numbers.Repeat(time - start, length),
            CurveWrap.PingPong => start + Numbers.PingPong(time - start, length),
            _ => time,
        };
    }

    int FirstAfter(float time)
    {
        var low = 0;
        var high = keys.Length;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (keys[middle].Time > time)
                high = middle;
            else
                low = middle + 1;
        }
        return low;
    }

    static float Between(in Keyframe from, in Keyframe to, float time)
    {
        if (float.IsInfinity(from.OutTangent) || float.IsInfinity(to.InTangent))
            return from.Value;
        var length = to.Time - from.Time;
        var u = (time - from.Time) / length;
        var outWeight = (from.WeightedMode & WeightedMode.Out) != 0 ? Numbers.Clamp01(from.OutWeight) : PlainWeight;
        var inWeight = (to.WeightedMode & WeightedMode.In) != 0 ? Numbers.Clamp01(to.InWeight) : PlainWeight;
        if (outWeight != PlainWeight || inWeight != PlainWeight)
            u = SolveTime(u, outWeight, 1 - inWeight);
        return Bezier(u, from.Value, from.Value + from.OutTangent * outWeight * length,
            to.Value - to.InTangent * inWeight * length, to.Value);
    }

    /// <summary>The parameter at which a curve with weighted tangents passes the time. Time never runs back, so halving finds it.</summary>
    static float SolveTime(float time, float first, float second)
    {
        var low = 0f;
        var high = 1f;
        for (var i = 0; i < 24; i++)
        {
            var middle = (low + high) / 2;
            if (Bezier(middle, 0, first, second, 1) < time)
                low = middle;
            else
                high = middle;
        }
        return (low + high) / 2;
    }

    static float Bezier(float u, float a, float b, float c, float d)
    {
        var v = 1 - u;
        return v * v * v * a + 3 * v * v * u * b + 3 * v * u * u * c + u * u * u * d;
    }
}
