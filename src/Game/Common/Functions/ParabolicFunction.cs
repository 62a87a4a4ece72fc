/*
 * Evaluates a quadratic in the parameter; c is the result at 0. With a = 2, b = 3 and c = 1,
 * parameter 2 gives 8 + 6 + 1 = 15.
 */
using Dova.Engine;

namespace Dova.SerializableFunctions;

public sealed class ParabolicFunction : IOneParameterFunction
{
    [Authored] float a;
    [Authored] float b;
    [Authored] float c;

    public ParabolicFunction() { }

    public ParabolicFunction(float a, float b, float c) => (this.a, this.b, this.c) = (a, b, c);

    public float Evaluate(float parameter) => a * parameter * parameter + b * parameter + c;
}
