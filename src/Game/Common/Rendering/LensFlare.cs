using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Helpers;

/// <summary>The spots that the sun throws across the picture. Its object stands far away in the sun's direction.</summary>
[ExecutionOrder(AfterWhoeverDimsIt)]
public sealed class LensFlare : Component
{
    const int AfterWhoeverDimsIt = 1;

    public float intensity = 1;

    protected override void OnLateUpdate() => PostProcessing.Current?.SunShafts.Flare = intensity;

    protected override void OnDisable() => PostProcessing.Current?.SunShafts.Flare = 0;
}
