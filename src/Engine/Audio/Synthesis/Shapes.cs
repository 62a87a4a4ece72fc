using static System.MathF;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>Shapes over time, in seconds, for loudness, pitch and brightness.</summary>
public static class Shapes
{
    /// <summary>A share of the way from one value to another.</summary>
    public static float Mix(float from, float to, float share) => from + (to - from) * share;

    /// <summary>0 before <paramref name="from"/>, 1 after <paramref name="to"/>, soft in between; backwards when they are swapped.</summary>
    public static float Ramp(float t, float from, float to)
    {
        var share = Math.Clamp((t - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }

    /// <summary>Falls by 60 dB in the given time.</summary>
    public static float Decay(float t, float seconds) => t < 0 ? 0 : Exp(-6.9f * t / seconds);

    /// <summary>The loudness of something struck.</summary>
    public static float Hit(float t, float attack, float decay) => t < attack ? Ramp(t, 0, attack) : Decay(t - attack, decay);

    /// <summary>A loudness that rises, holds and falls.</summary>
    public static float Swell(float t, float rise, float hold, float fall) => Ramp(t, 0, rise) * Ramp(t, rise + hold + fall, rise + hold);

    /// <summary>Even steps in pitch, not in hertz.</summary>
    public static float Glide(float t, float seconds, float from, float to) => from * Pow(to / from, Math.Clamp(t / seconds, 0, 1));

    /// <summary>Rounds peaks off towards ±1.</summary>
    public static float Soft(float x)
    {
        x = Math.Clamp(x, -3, 3);
        return x * (27 + x * x) / (27 + 9 * x * x);
    }
}
