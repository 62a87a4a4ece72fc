/*
 * Evaluates a straight line: a is the slope, b the result at parameter 0.
 */
using Dova.Engine;

namespace Dova.SerializableFunctions;

public sealed class LinearFunction : IOneParameterFunction
{
    [Authored] float a;
    [Authored] float b;

    public LinearFunction() { }

    public LinearFunction(float a, float b) => (this.a, this.b) = (a, b);

    public float Evaluate(float parameter) => a * parameter + b;
}
