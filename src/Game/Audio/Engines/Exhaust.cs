using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Units;

namespace Dova.Audio.Engines;

/// <summary>A pipe throws lows back at its open end and lets highs escape; the silencer behind it smears the pulses.</summary>
public sealed class Exhaust(float metres)
{
    const float HotSpeedOfSound = 480, Reflection = 0.55f;

    readonly DelayLine pipe = new(2 * metres / HotSpeedOfSound), silencer = new(0.004f);
    readonly int length = Frames(2 * metres / HotSpeedOfSound);
    float returning;

    public float Next(float pressure)
    {
        var arriving = pipe.Read(length - 1);
        returning += (arriving - returning) * 0.3f;
        pipe.Write(pressure - Reflection * returning);
        return silencer.Diffuse(arriving - 0.45f * returning, 71, 0.45f);
    }
}
