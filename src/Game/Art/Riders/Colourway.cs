using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.Art.Riders;

/// <summary>The colours of a person.</summary>
public readonly record struct Complexion(uint Skin, uint Hair, uint Iris);

/// <summary>The colours of a piece of clothing.</summary>
public readonly record struct Colourway(uint Main, uint Trim = 0x1A2250, uint Accent = 0xF4F6FF)
{
    const uint White = 0xF4F6FF;

    public uint Sole { get; init; } = White;

    /// <summary>The accent shines by itself.</summary>
    public bool Glows { get; init; }

    public Color this[Dye dye, Complexion wearer] => dye switch
    {
        Dye.Main => Color.Rgb(Main),
        Dye.Shade => Mix(Main, 0, 0.35f),
        Dye.Trim => Color.Rgb(Trim),
        Dye.Accent => Color.Rgb(Accent),
        Dye.Sole => Color.Rgb(Sole),
        Dye.Glove => Color.Rgb(0x2B2E40),
        Dye.Visor => Mix(Accent, White, 0.15f),
        Dye.Skin => Color.Rgb(wearer.Skin),
        Dye.SkinShade => Mix(wearer.Skin, 0x8A2A1A, 0.3f),
        Dye.Lips => Mix(wearer.Skin, 0xB03030, 0.45f),
        Dye.Hair => Color.Rgb(wearer.Hair),
        Dye.Iris => Color.Rgb(wearer.Iris),
        Dye.Mouth => Color.Rgb(0x5A1420),
        Dye.Dark => Color.Rgb(0x22242F),
        Dye.Black => Color.Rgb(0x14151C),
        _ => Color.Rgb(White),
    };

    /// <summary>The garment in these colours. It shares all else with the one that it is made from.</summary>
    public Mesh Applied(Mesh garment, Complexion wearer)
    {
        var colours = this;
        var palette = Array.ConvertAll(Enum.GetValues<Dye>(), dye => colours[dye, wearer]);
        var dyed = garment.ShallowCopy(garment.Name);
        (dyed.Colors, dyed.Finishes) = (new Color[garment.Colors.Length], Glows ? [.. garment.Finishes] : garment.Finishes);
        for (var i = 0; i < dyed.Colors.Length; i++)
        {
            var dye = (Dye)garment.Uv2[i].X;
            dyed.Colors[i] = garment.Colors[i] * palette[dye - Dye.Main];
            if (Glows && dye == Dye.Accent)
                dyed.Finishes[i].W = 0.5f;
        }
        return dyed;
    }

    static Color Mix(uint from, uint to, float share) => Color.Lerp(Color.Rgb(from), Color.Rgb(to), share);
}

public static class Dyeing
{
    /// <summary>The dye goes into the first number of the pattern; the second says how much the wind moves the place.</summary>
    public static Model Dyed(this Model model, Dye dye, Finish finish) =>
        model.Each((ref v) => (v.Pattern.X, v.Uv, v.Finish) = ((int)dye, Vector2.Zero, finish));
}
