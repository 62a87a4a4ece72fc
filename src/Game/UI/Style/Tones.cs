/*
 * Holds shared, fixed tones, each built by Tone.Of with the lighter colour on top and the deeper
 * one below.
 */
namespace Dova.UI.Style;

/// <summary>The colours of cards and tiles.</summary>
public static class Tones
{
    public static readonly Tone Gold = Tone.Of(0xFFD873, 0xFF8F1F);
    public static readonly Tone Sky = Tone.Of(0x7BEAFF, 0x1488D6);
    public static readonly Tone Violet = Tone.Of(0xB594FF, 0x6A3CF0);
    public static readonly Tone Pink = Tone.Of(0xFF8FBE, 0xD92C8A);
    public static readonly Tone Mint = Tone.Of(0x7BE8B4, 0x159C86);
    public static readonly Tone Orange = Tone.Of(0xFFA768, 0xFF7A1A);

    /// <summary>For ordinary goods.</summary>
    public static readonly Tone Blue = Tone.Of(0x5D73DC, 0x2F3E9A);

    /// <summary>For what is locked.</summary>
    public static readonly Tone Night = Tone.Of(0x202A62, 0x121A46);
    /// <summary>
    /// Ends in a pale blue, so it still shows a gradient; a plain white would convert to a flat
    /// tone.
    /// </summary>
    public static readonly Tone White = Tone.Of(0xFFFFFF, 0xC9D6FF);
}
