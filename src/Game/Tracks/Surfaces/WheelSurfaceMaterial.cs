using Dova.Engine;

namespace Dova.CarPhysics;

/// <summary>What wheels do on a kind of ground.</summary>
public sealed class WheelSurfaceMaterial : Asset
{
    public SceneObject? TrailParticles;
    public bool IsTireSmokeActive;
    public float BaseSkidMarkIntensity;
    public Color SkidMarkColor = Color.Black;
}
