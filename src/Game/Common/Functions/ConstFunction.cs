/*
 * Gives the same authored number for every parameter, where a formula is expected.
 */
using Dova.Engine;

namespace Dova.SerializableFunctions;

public sealed class ConstFunction : IOneParameterFunction
{
    [Authored] float c;

    public ConstFunction() { }

    public ConstFunction(float c) => this.c = c;

    public float Evaluate(float parameter) => c;
}
