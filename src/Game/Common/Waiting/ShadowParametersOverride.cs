using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Common;

/// <summary>While it is enabled, it decides how far shadows reach. A level of quality without shadows stays without.</summary>
public sealed class ShadowParametersOverride : Component
{
    public float shadowDistance = 100;

    /// <summary>Share of the last shadow map over which shadows fade.</summary>
    public float fadeDistance;

    public int cascadesCount = 1;

    PipelineSettings pipelineAsset = null!;
    (float Distance, int Cascades, float Border) original;

    bool IsShadowDisabled => original.Distance == 0;

    protected override void OnEnable()
    {
        pipelineAsset = Quality.Current;
        original = (pipelineAsset.ShadowDistance, pipelineAsset.ShadowCascades, pipelineAsset.ShadowBorder);
        OnUpdate();
    }

    protected override void OnUpdate() => Apply((shadowDistance, cascadesCount, fadeDistance));

    protected override void OnDisable() => Apply(original);

    void Apply((float Distance, int Cascades, float Border) values)
    {
        if (!IsShadowDisabled)
            (pipelineAsset.ShadowDistance, pipelineAsset.ShadowCascades, pipelineAsset.ShadowBorder) = values;
    }
}
