namespace Dova.Engine;

/// <summary>Ready-made vibrations.</summary>
public enum HapticPreset
{
    None, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, RigidImpact, SoftImpact,
}

/// <summary>A stretch of a vibration: seconds from the start to its end, how strong, and how sharp (0 is a rumble, 1 a buzz).</summary>
readonly record struct HapticPulse(float End, float Amplitude, float Sharpness);

static class HapticPatterns
{
    static readonly HapticPulse[][] Presets =
    [
        [],
        [new(0.04f, 0.45f, 0.9f)],
        [new(0.05f, 0.45f, 0.6f), new(0.13f, 0, 0), new(0.21f, 0.85f, 0.8f)],
        [new(0.08f, 0.8f, 0.5f), new(0.20f, 0, 0), new(0.27f, 0.5f, 0.5f)],
        [new(0.06f, 0.6f, 0.5f), new(0.11f, 0, 0), new(0.17f, 0.6f, 0.5f), new(0.22f, 0, 0), new(0.34f, 1, 0.2f)],
        [new(0.05f, 0.4f, 0.7f)],
        [new(0.08f, 0.65f, 0.5f)],
        [new(0.14f, 1, 0.3f)],
        [new(0.05f, 1, 1)],
        [new(0.16f, 0.6f, 0)],
    ];

    public static HapticPulse[] Pulses(this HapticPreset preset) => Presets[(int)preset];
}
