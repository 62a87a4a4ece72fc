using Dova.Engine;

namespace Dova.Haptic;

/// <summary>Vibrates once whenever it is enabled.</summary>
public sealed class HapticEventBehaviour : Component
{
    public HapticPreset preset = HapticPreset.LightImpact;

    protected override void OnEnable() => Haptics.Play(preset);
}
