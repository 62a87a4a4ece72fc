using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Common;

/// <summary>While it is enabled, it decides how fine meshes may be and how many bones bend them.</summary>
public sealed class QualitySettingsParametersOverride : Component
{
    /// <summary>Negative leaves it as it is.</summary>
    public int maximumLODLevel = -1;

    /// <summary>0 leaves it as it is.</summary>
    public int skinWeights;

    int originalMaximumLODLevel, originalSkinWeights;

    protected override void OnEnable()
    {
        (originalMaximumLODLevel, originalSkinWeights) = (Quality.MaximumDetailLevel, Quality.SkinWeights);
        if (maximumLODLevel >= 0)
            Quality.MaximumDetailLevel = maximumLODLevel;
        if (skinWeights != 0)
            Quality.SkinWeights = skinWeights;
    }

    protected override void OnDisable() => (Quality.MaximumDetailLevel, Quality.SkinWeights) = (originalMaximumLODLevel, originalSkinWeights);
}
