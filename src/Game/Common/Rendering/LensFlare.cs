using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Helpers;

/// <summary>The spots that a strong light at its object's place throws across the picture. The renderer beside it draws them.</summary>
[ExecutionOrder(1)]
public sealed class LensFlare : Component
{
    static readonly ShaderProperty Source = ShaderProperty.Of("_Source");

    public float intensity = 1;

    protected override void OnLateUpdate() => GetComponent<Renderer>()?.Properties.Set(Source, new Vector4(Transform.Position, intensity));
}
