/*
 * Adds a jump of b each time c * parameter + d passes a whole number.
 */
using Dova.Engine;

namespace Dova.SerializableFunctions;

/// <summary>Rises evenly, by 1 for 1, with steps on top.</summary>
public sealed class LinearStepFunction : IOneParameterFunction
{
    [Authored] float a;
    [Authored] float b;
    [Authored] float c;
    [Authored] float d;

    public LinearStepFunction() { }

    public LinearStepFunction(float a, float b, float c, float d) => (this.a, this.b, this.c, this.d) = (a, b, c, d);

    /// <summary>
    /// With a = 0, b = 5, c = 0.1 and d = 0, 25 gives 25 + 5 * 2 = 35.
    /// </summary>
    public float Evaluate(float parameter) => a + parameter + b * MathF.Floor(c * parameter + d);
}
