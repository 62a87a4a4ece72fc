/*
 * Samples the curve at the parameter and multiplies the result by c.
 */
using Dova.Engine;

namespace Dova.SerializableFunctions;

/// <summary>A drawn curve times a factor.</summary>
public sealed class CurveFunction : IOneParameterFunction
{
    /// <summary>
    /// Starts at 1, so that an unset factor leaves the curve unscaled.
    /// </summary>
    [Authored] float c = 1;
    [Authored] AnimationCurve curve = new();

    public CurveFunction() { }

    public CurveFunction(float c, AnimationCurve curve) => (this.c, this.curve) = (c, curve);

    public float Evaluate(float parameter) => c * curve.Evaluate(parameter);
}
