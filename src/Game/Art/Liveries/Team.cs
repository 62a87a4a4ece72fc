using SkiaSharp;

namespace Dova.Art.Liveries;

/// <summary>Everything that tells one rider and machine from another by colour.</summary>
public sealed record Team(string Name, int Number)
{
    public Pattern Pattern { get; init; }
    public SKColor Primary { get; init; } = Hex("FF7A1A");
    public SKColor Secondary { get; init; } = Hex("0E1538");
    public SKColor Accent { get; init; } = Hex("2BD9FF");
    public SKColor Rim { get; init; } = Hex("FFC531");
    public SKColor Skin { get; init; } = Hex("E0A070");
    public SKColor Hair { get; init; } = Hex("3A2018");
    public SKColor Top { get; init; } = Hex("FFC531");
    public SKColor TopTrim { get; init; } = Hex("0E1538");
    public SKColor Trousers { get; init; } = Hex("3A4468");
    public SKColor Shoes { get; init; } = Hex("F4F6FF");
    public SKColor Iris { get; init; } = Hex("3C7A4A");

    public static SKColor Hex(string value) => SKColor.Parse(value);
}
