/*
 * Interpolates single values between two points, either straight or along a cubic.
 * Curve1DUtils.GetCurve1D picks the curve from four neighbouring values, and callers then read it
 * through ICurve1D.
 */
namespace Weftline;

/// <summary>A value that moves along a curve; t runs from 0 to 1.</summary>
public interface ICurve1D
{
    float GetPt(float t);
}

public sealed class Linear1D(float p0, float p1) : ICurve1D
{
    public readonly float p0 = p0;
    public readonly float p1 = p1;

    public float GetPt(float t) => (1 - t) * p0 + t * p1;
}

public sealed class Bezier1D(float[] p) : ICurve1D
{
    public readonly float[] p = p;

    public Bezier1D(float p0, float p1, float p2, float p3) : this([p0, p1, p2, p3]) { }

    public float GetPt(float t)
    {
        var u = 1 - t;
        return u * u * u * p[0] + 3 * u * u * t * p[1] + 3 * u * t * t * p[2] + t * t * t * p[3];
    }
}

public static class Curve1DUtils
{
    /// <summary>
    /// A cubic's slope at its start is three times the step to its first control point, so this
    /// share gives about half the difference between the neighbours.
    /// </summary>
    const float ControlShare = 0.5f * 0.3333f;

    /// <summary>From z1 to z2, with the slopes that the neighbours z0 and z3 suggest.</summary>
    public static ICurve1D GetCurve1D(ReadOnlySpan<float> z, Racetrack1DInterpolationType interpolation)
    {
        if (interpolation is not (Racetrack1DInterpolationType.Bezier or Racetrack1DInterpolationType.BezierUnclamped))
            return new Linear1D(z[1], z[2]);
        var p1 = z[1] + (z[2] - z[0]) * ControlShare;
        var p2 = z[2] - (z[3] - z[1]) * ControlShare;
        if (interpolation == Racetrack1DInterpolationType.Bezier)
        {
            // For z of 20, 0, 1, 1 the first control point would be about -3.2 and is held at 0,
            // which keeps the curve from dipping below its neighbours.
            p1 = Within(p1, z[0], z[1], z[2]);
            p2 = Within(p2, z[1], z[2], z[3]);
        }
        return new Bezier1D(z[1], p1, p2, z[2]);
    }

    static float Within(float value, float a, float b, float c) =>
        Math.Clamp(value, MathF.Min(a, MathF.Min(b, c)), MathF.Max(a, MathF.Max(b, c)));
}
