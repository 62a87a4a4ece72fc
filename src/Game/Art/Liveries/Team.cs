/*
 * Holds a team's name, number, pattern and colours, which SheetPainter reads; a colour left out of
 * the initialiser keeps its default.
 */
using SkiaSharp;

namespace Dova.Art.Liveries;

/// <summary>Everything that tells one machine from another by colour.</summary>
public sealed record Team(string Name, int Number)
{
    public Pattern Pattern { get; init; }
    public SKColor Primary { get; init; } = Hex("FF7A1A");
    public SKColor Secondary { get; init; } = Hex("0E1538");
    public SKColor Accent { get; init; } = Hex("2BD9FF");
    public SKColor Rim { get; init; } = Hex("FFC531");

    /// <summary>
    /// Six digits give an opaque colour; text that isn't a hex colour makes Parse throw.
    /// </summary>
    public static SKColor Hex(string value) => SKColor.Parse(value);

    public static Team Colours(string name, int number, Pattern pattern, string primary, string secondary, string accent, string rim) =>
        new(name, number) { Pattern = pattern, Primary = Hex(primary), Secondary = Hex(secondary), Accent = Hex(accent), Rim = Hex(rim) };
}
