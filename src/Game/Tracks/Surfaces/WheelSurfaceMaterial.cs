using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.CarPhysics;

/// <summary>What wheels do on a kind of ground.</summary>
public sealed class WheelSurfaceMaterial : Asset
{
    public SceneObject? TrailParticles;

    /// <summary>Heard under the player's wheel for as long as it rolls there, and in place of the squeal when it drifts.</summary>
    public SoundEvent? RollSound, SlipSound;
    public bool IsTireSmokeActive;
    public float BaseSkidMarkIntensity;
    public Color SkidMarkColor = Color.Black;
}
