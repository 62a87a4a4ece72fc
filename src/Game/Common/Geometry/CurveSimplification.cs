using Dova.Engine;

namespace Dova.Animation;

/// <summary>
/// Thins or evens out the keys of a curve, which come in order of time and are left as they are. Keys are points of a plane of time
/// and value. Where there are too few to work on, the result is the very array that was given.
/// </summary>
public static class CurveSimplification
{
    public static Keyframe[] RamerDouglasPeucker(Keyframe[] points, float epsilon)
    {
        if (points.Length < 2)
            return points;

        var (farthest, index) = (0f, 0);
        for (var i = 1; i < points.Length - 1; i++)
            if (PointLineDistance(points[i], points[0], points[^1]) is var distance && distance > farthest)
                (farthest, index) = (distance, i);
        return farthest > Math.Max(epsilon, 0)
            ? [.. RamerDouglasPeucker(points[..(index + 1)], epsilon), .. RamerDouglasPeucker(points[index..], epsilon)[1..]]
            : [points[0], points[^1]];
    }

    /// <summary>Takes out the key of the smallest area, again and again while that is below the threshold.</summary>
    public static Keyframe[] VisvalingamWhyatt(Keyframe[] points, float threshold)
    {
        if (points.Length < 3)
            return points;

        var kept = points.ToList();
        while (true)
        {
            var (smallest, index) = (threshold, 0);
            for (var i = 1; i < kept.Count - 1; i++)
                if (TriangleAreaWithTangents(kept[i - 1], kept[i], kept[i + 1]) is var area && area < smallest)
                    (smallest, index) = (area, i);
            if (index == 0)
                return [.. kept];
            kept.RemoveAt(index);
        }
    }

    public static Keyframe[] OptimizeCurveByMerging(Keyframe[] originalKeys, float mergeThreshold) => Sift(originalKeys, (kept, i) =>
    {
        var (previous, next) = (kept[^1], originalKeys[i + 1]);
        var merged = new Keyframe((previous.Time + next.Time) * 0.5f, (previous.Value + next.Value) * 0.5f);
        if (Math.Abs(Math.Abs(originalKeys[i].Value - previous.Value) - Math.Abs(merged.Value - previous.Value)) <= mergeThreshold)
            kept[^1] = merged;
        else
            kept.Add(originalKeys[i]);
    });

    /// <summary>Drops the keys at which the curve turns by no more than so many degrees.</summary>
    public static Keyframe[] OptimizeCurveByMergingWithAngleThreshold(Keyframe[] originalKeys, float angleMergeThreshold) =>
        Sift(originalKeys, (kept, i) =>
        {
            if (!(CalculateCurvature(kept[^1], originalKeys[i], originalKeys[i + 1]) <= angleMergeThreshold))
                kept.Add(originalKeys[i]);
        });

    public static Keyframe[] QuantizeAnimationCurve(Keyframe[] originalKeys, int quantizationLevels)
    {
        if (quantizationLevels < 2 || originalKeys.Length < 2)
            return originalKeys;

        var lowest = originalKeys.Min(key => key.Value);
        var step = (originalKeys.Max(key => key.Value) - lowest) / (quantizationLevels - 1);
        return step == 0
            ? originalKeys
            : Array.ConvertAll(originalKeys, key => new Keyframe(key.Time, lowest + step * MathF.Round((key.Value - lowest) / step)));
    }

    public static Keyframe[] QuantizeAndOptimizeAnimationCurve(Keyframe[] originalKeys, int quantizationLevels, float curvatureThreshold) =>
        OptimizeCurveByCurvatureThreshold(QuantizeAnimationCurve(originalKeys, quantizationLevels), curvatureThreshold);

    public static Keyframe[] OptimizeCurveByCurvatureThreshold(Keyframe[] originalKeys, float curvatureThreshold) =>
        Sift(originalKeys, (kept, i) =>
        {
            var key = originalKeys[i];
            if (TriangleAreaWithTangents(originalKeys[i - 1], key, originalKeys[i + 1]) > curvatureThreshold)
                kept.Add(new Keyframe(key.Time, key.Value, key.InTangent, key.OutTangent));
        });

    /// <summary>Keeps peaks and dips, and the ends of the longest runs that a straight line follows within the error.</summary>
    public static Keyframe[] OptimizeLinearKeyframes(Keyframe[] originalKeys, float maxError)
    {
        var keys = originalKeys;
        if (keys.Length < 3)
            return keys;

        List<Keyframe> kept = [keys[0]];
        for (var start = 0; start < keys.Length - 1;)
        {
            var end = keys.Length - 1;
            while (Between(start, end).Any(k => !IsExtremum(k) && Strays(keys[k], keys[start], keys[end])))
                end--;
            kept.AddRange(Between(start, end).Where(IsExtremum).Append(end).Select(k => keys[k]));
            start = end;
        }
        return [.. kept];

        static IEnumerable<int> Between(int start, int end) => Enumerable.Range(start + 1, end - start - 1);

        bool IsExtremum(int k) => (keys[k].Value - keys[k - 1].Value) * (keys[k + 1].Value - keys[k].Value) < 0;

        bool Strays(Keyframe key, Keyframe from, Keyframe to)
        {
            var share = (key.Time - from.Time) / (to.Time - from.Time);
            var tangent = Numbers.Lerp(from.InTangent, to.OutTangent, share);
            return Math.Abs(key.Value - Numbers.Lerp(from.Value, to.Value, share)) > maxError
                || Math.Abs(key.InTangent - tangent) > maxError || Math.Abs(key.OutTangent - tangent) > maxError;
        }
    }

    /// <summary>Always a straight line: the degree only tells how many keys it takes.</summary>
    public static Keyframe[] ApproximateCurveByLeastSquares(Keyframe[] originalKeys, int degree)
    {
        if (degree <= 0)
            throw new ArgumentException("Degree of polynomial must be greater than or equal to 1.");
        if (originalKeys.Length <= degree || Array.TrueForAll(originalKeys, key => key.Time == originalKeys[0].Time))
            return originalKeys;

        var (time, value) = (originalKeys.Average(key => key.Time), originalKeys.Average(key => key.Value));
        var slope = originalKeys.Sum(key => (key.Time - time) * (key.Value - value))
            / originalKeys.Sum(key => (key.Time - time) * (key.Time - time));
        return Array.ConvertAll(originalKeys, key => new Keyframe(key.Time, value + slope * (key.Time - time)));
    }

    /// <summary>Keeps the first and the last key, and asks about each between them.</summary>
    static Keyframe[] Sift(Keyframe[] keys, Action<List<Keyframe>, int> consider)
    {
        if (keys.Length < 3)
            return keys;

        List<Keyframe> kept = [keys[0]];
        for (var i = 1; i < keys.Length - 1; i++)
            consider(kept, i);
        return [.. kept, keys[^1]];
    }

    static Vector2 PointOf(Keyframe key) => new(key.Time, key.Value);

    static float PointLineDistance(Keyframe point, Keyframe lineStart, Keyframe lineEnd)
    {
        var (offset, line) = (PointOf(point) - PointOf(lineStart), PointOf(lineEnd) - PointOf(lineStart));
        var along = line.LengthSquared() == 0 ? 0 : Numbers.Clamp01(Vector2.Dot(offset, line) / line.LengthSquared());
        return Vector2.Distance(offset, line * along);
    }

    /// <summary>By the cross product, which rounding can't make the root of a negative number for keys in a row.</summary>
    static float TriangleAreaWithTangents(Keyframe a, Keyframe b, Keyframe c)
    {
        var toB = PointOf(b) + new Vector2(0.1f * b.OutTangent) - PointOf(a);
        var toC = PointOf(c) + new Vector2(0.1f * c.InTangent) - PointOf(a);
        return Math.Abs(toB.X * toC.Y - toB.Y * toC.X) / 2;
    }

    static float CalculateCurvature(Keyframe previousKey, Keyframe currentKey, Keyframe nextKey) => Math.Abs(
        Angles.Signed(PointOf(currentKey) - PointOf(previousKey), PointOf(nextKey) - PointOf(currentKey)));
}
