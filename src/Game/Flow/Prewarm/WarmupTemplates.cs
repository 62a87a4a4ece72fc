using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.VFX;

namespace Dova.Prewarm;

/// <summary>What only the warm-up of a level needs.</summary>
static class WarmupTemplates
{
    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register()
    {
        // Shaders get ready on few pixels as well as on many.
        Templates.Register("Warmup/Camera", () => new SceneObject("Warm-up camera")
            .AddComponent<CameraComponent>(camera => (camera.Target, camera.Enabled) = (new RenderTexture(64, 36), false)).Owner);
        Templates.Register("Warmup/Trail", () => ParticleKit.LightTrail(new SceneObject("Warm-up trail"), Color.White).Owner.Parent!);
    }
}
