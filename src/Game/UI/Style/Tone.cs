/*
 * Pairs two colours; a single colour converts to a flat tone.
 */
using Dova.Engine;

namespace Dova.UI.Style;

/// <summary>A colour that changes from top to bottom.</summary>
public readonly record struct Tone(Color Top, Color Bottom)
{
    public static implicit operator Tone(Color flat) => new(flat, flat);

    public static Tone Of(uint top, uint bottom) => new(Color.Rgb(top), Color.Rgb(bottom));

    /// <summary>
    /// Multiplies the alpha that is there, so 1 changes nothing and 0 hides both ends.
    /// </summary>
    public Tone Fade(float opacity) => new(Top.WithAlpha(Top.A * opacity), Bottom.WithAlpha(Bottom.A * opacity));
}
