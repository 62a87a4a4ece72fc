using Dova.Engine;

namespace Dova.Camera.Effects;

/// <summary>How speed looks.</summary>
[NeedsItsFile]
public sealed class CameraSpeedEffectProfile : Asset
{
    public string Id { get; set; } = "";
    public bool UseWindEffect { get; set; }
    public bool UseRadialBlur { get; set; }

    /// <summary>The blur grows from this speed to the car's maximum.</summary>
    public float BlurMinSpeed { get; set; }
    public float BlurIntensity { get; set; }
    public float BlurDepth { get; set; }
    public bool UseFOV { get; set; }

    /// <summary>Degrees.</summary>
    public float FovAdditive { get; set; }
    public Vector3 OffsetAdditive { get; set; }

    /// <summary>Degrees over seconds, played when a boost starts.</summary>
    public AnimationCurve FovImpulse { get; set; } = new();

    /// <summary>Above its maximum speed a boosted car's camera calms down as slowly as after the boost.</summary>
    public bool UseNoise { get; set; }
    public float NoiseMinSpeed { get; set; }
    public float NoiseFadeInDamping { get; set; }
    public float NoiseFadeOutDamping { get; set; }
    public float NoiseAmplitudeGain { get; set; }
    public float NoiseFrequencyGain { get; set; }
    public bool UseChromaticAberration { get; set; }
    public float ChromaticAberrationIntensity { get; set; }

    /// <summary>The share of the way to this profile that a second brings.</summary>
    public float FadeInSpeed { get; set; }
}
