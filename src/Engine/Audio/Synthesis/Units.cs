using static System.MathF;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>The measures of sound: frames, decibels, semitones.</summary>
public static class Units
{
    /// <summary>Frames a second of everything that sounds.</summary>
    public const int Rate = 48000;

    /// <summary>The factor for a level.</summary>
    public static float Gain(float decibels) => Pow(10, decibels / 20);

    /// <summary>The level of a factor.</summary>
    public static float Decibels(float gain) => 20 * Log10(Max(gain, 1e-6f));

    /// <summary>How much faster something turns that is so many semitones higher.</summary>
    public static float Ratio(float semitones) => Pow(2, semitones / 12);

    /// <summary>The frequency of a note; 69 is the A of 440 hertz.</summary>
    public static float Hertz(float note) => 440 * Ratio(note - 69);

    /// <summary>How many frames a time has.</summary>
    public static int Frames(float seconds) => (int)(seconds * Rate);

    /// <summary>Share of the way to its target that a smoothed value covers in one step.</summary>
    public static float Smoothing(float seconds, float step = 1f / Rate) => 1 - Exp(-step / Max(seconds, 1e-6f));
}
