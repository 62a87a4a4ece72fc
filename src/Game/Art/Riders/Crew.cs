/*
 * Holds the fixed line-up of racers as plain data. Each entry pairs a team, with its name, number
 * and colours, with the list of garments its rider wears. Nothing is sculpted or dyed here; the
 * table only says what belongs together, and Hex, which comes in through the static using of Team,
 * turns the colour strings into values when the class is first used.
 */
using Dova.Art.Liveries;
using static Dova.Art.Liveries.Team;

namespace Dova.Art.Riders;

/// <summary>A rider with a bike: colours and clothes.</summary>
public sealed record CrewMember(Team Team, Garment[] Clothes);

/// <summary>The six who race each other.</summary>
public static class Crew
{
    /// <summary>
    /// Clothes run from top, trousers and shoes to gloves, then a head or neck, then what goes on
    /// it; IRON has a seventh piece, the beard. BLAZE takes Neck in place of Head under the full
    /// helmet and sets no skin, hair or iris, so those keep whatever Team gives them, as does a
    /// Pattern that is left out. The array is one shared instance whose elements can still be
    /// replaced, so callers should only read it. Inserting or reordering entries shifts the index
    /// of those behind.
    /// </summary>
    public static readonly CrewMember[] Members =
    [
        new(new("BLAZE", 7)
        {
            Primary = Hex("FF6A1A"), Secondary = Hex("141B45"), Accent = Hex("2BD9FF"), Rim = Hex("FFC531"),
            Top = Hex("FFC531"), TopTrim = Hex("1A2250"), Trousers = Hex("3E4C7A"), Shoes = Hex("F4F6FF")
        }, [Garment.Hoodie, Garment.CargoTrousers, Garment.Sneakers, Garment.Gloves, Garment.Neck, Garment.FullHelmet]),

        new(new("VOLT", 21)
        {
            Pattern = Pattern.Bolt,
            Primary = Hex("18BFE8"), Secondary = Hex("F4F6FF"), Accent = Hex("FF3D81"), Rim = Hex("FF3D81"),
            Top = Hex("E2E1EA"), TopTrim = Hex("FF3D81"), Trousers = Hex("2A3568"), Shoes = Hex("FF3D81"),
            Skin = Hex("F0B68C"), Hair = Hex("FF4D8D"), Iris = Hex("2B8FD0")
        }, [Garment.RaceJacket, Garment.RaceTrousers, Garment.Boots, Garment.Gloves, Garment.Head, Garment.Ponytail]),

        new(new("RUSH", 44)
        {
            Pattern = Pattern.Dots,
            Primary = Hex("FF2F74"), Secondary = Hex("241650"), Accent = Hex("FFC531"), Rim = Hex("2BD9FF"),
            Top = Hex("E2E1EA"), TopTrim = Hex("4A2C9C"), Trousers = Hex("4A4F66"), Shoes = Hex("FF7A1A"),
            Skin = Hex("7A4630"), Hair = Hex("1E1416"), Iris = Hex("6A3A1C")
        }, [Garment.Tee, Garment.CargoTrousers, Garment.Sneakers, Garment.Gloves, Garment.Head, Garment.Cap]),

        new(new("MINT", 3)
        {
            Pattern = Pattern.Dots,
            Primary = Hex("22B56A"), Secondary = Hex("123A3A"), Accent = Hex("F4F6FF"), Rim = Hex("F4F6FF"),
            Top = Hex("22B56A"), TopTrim = Hex("123A3A"), Trousers = Hex("D9CDB8"), Shoes = Hex("F4F6FF"),
            Skin = Hex("C98A5E"), Hair = Hex("2A1712"), Iris = Hex("5A3A20")
        }, [Garment.Hoodie, Garment.CargoTrousers, Garment.Sneakers, Garment.Gloves, Garment.Head, Garment.Curls]),

        new(new("IRON", 88)
        {
            Primary = Hex("FFC531"), Secondary = Hex("22252F"), Accent = Hex("FF7A1A"), Rim = Hex("FF7A1A"),
            Top = Hex("D8452E"), TopTrim = Hex("2A2C38"), Trousers = Hex("4C5A48"), Shoes = Hex("8A5A34"),
            Skin = Hex("E8A882"), Hair = Hex("B8541E"), Iris = Hex("3C7AA0")
        }, [Garment.Tee, Garment.CargoTrousers, Garment.Boots, Garment.Gloves, Garment.Head, Garment.Beanie, Garment.Beard]),

        new(new("NOVA", 16)
        {
            Pattern = Pattern.Bolt,
            Primary = Hex("7A4DFF"), Secondary = Hex("F4F6FF"), Accent = Hex("B8FF3D"), Rim = Hex("B8FF3D"),
            Top = Hex("7A4DFF"), TopTrim = Hex("1E1840"), Trousers = Hex("2A2A40"), Shoes = Hex("F4F6FF"),
            Skin = Hex("D89A70"), Hair = Hex("20181C"), Iris = Hex("4A3020")
        }, [Garment.RaceJacket, Garment.RaceTrousers, Garment.Boots, Garment.Gloves, Garment.Head, Garment.OpenHelmet])
    ];
}
