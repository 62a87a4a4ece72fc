using Dova.Engine;

namespace Dova.SerializableFunctions;

/// <summary>A formula chosen in the configuration, such as combat power by level.</summary>
[NamedInJson]
public interface IOneParameterFunction
{
    float Evaluate(float parameter);
}
