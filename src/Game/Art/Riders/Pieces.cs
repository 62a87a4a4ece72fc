/*
 * Lists the looks that clothes, masks, glasses and hair can have, each an id tied to colours and
 * garments. Garments are shared: several pieces use the same shape and differ just in their
 * Colourway. Find turns an id into its entry, and OutfitIcon reads the garments, colours and
 * display from there. The order of a piece's garments counts, because OutfitIcon judges by the
 * first one; tops therefore name the top before the gloves.
 */
using static Dova.Art.Riders.Garments;

namespace Dova.Art.Riders;

/// <summary>What an item of the wardrobe, or a hair style, looks like: garments in colours.</summary>
public sealed record Piece(string Id, Colourway Colours, params Garment[] Garments)
{
    /// <summary>
    /// Null where the back stays plain, as on Top_Dino. It holds two texts and a colour, such as
    /// SURF, 55 and White.
    /// </summary>
    public BackPrint? Print { get; init; }

    /// <summary>A surface that shows moving pixels.</summary>
    public DisplayMesh? Display { get; init; }
}

public static class Pieces
{
    /// <summary>
    /// Colours are written as 0xRRGGBB. Being constants, they can be used by the fields below
    /// whatever the order of declaration.
    /// </summary>
    const uint White = 0xE9EAF2, Ink = 0x1A2250, Night = 0x181A2C, Gold = 0xFFC531, Cyan = 0x2BD9FF, Pink = 0xFF3D81, Red = 0xE23A3A;

    /// <summary>
    /// Shoes, bottom and top share this set, so a change here recolours them together. The bottom
    /// swaps the red accent for gold, and Head_Champion has its own colours.
    /// </summary>
    static readonly Colourway Champion = new(White, Gold, Red);
    /// <summary>
    /// Shoes, bottom, top and hood take it unchanged, which keeps the costume in one set of
    /// colours.
    /// </summary>
    static readonly Colourway Dino = new(0x3FBF4F, 0xF3E58A, 0xFF7A1A);
    /// <summary>
    /// Shared by shoes, bottom, top and the helmet with the display, so the glow and the dark sole
    /// are set for the four of them here.
    /// </summary>
    static readonly Colourway Circuit = new(0x262A48, Night, Cyan) { Glows = true, Sole = Night };
    /// <summary>
    /// Hair is painted with Swatch.Hair and not with these colours; in Ponytail the accent reaches
    /// the band alone. The moustache and the beard use the same set.
    /// </summary>
    static readonly Colourway HairBands = new(0, Accent: Cyan);

    /// <summary>
    /// This has to stay below the colour sets: static fields are filled from top to bottom, and a
    /// set declared later would still be null here. Ids must be unique, since Find returns the
    /// first match, and shoes need the prefix Shoes for their view in OutfitIcon. Hair ids are made
    /// from the garment's name with a capital first letter, so a style named bob becomes Hair_Bob;
    /// renaming the garment changes the id, and its name must not be empty.
    /// </summary>
    public static readonly Piece[] All =
    [
        new("Shoes_Sneakers_Canvas_White", new(White, Pink), CanvasShoes),
        new("Shoes_Sneakers_Canvas_Black", new(0x2A2C38, White), CanvasShoes),
        new("Shoes_Sneakers_Court_Red", new(White, Red, Ink), HighTops),
        new("Shoes_Boots_Work_Tan", new(0xC08A44, 0x6A4422, 0xC8CCD8) { Sole = 0x4A3424 }, BuckledBoots),
        new("Shoes_HighTops_Neon", new(0x7A4DFF, Night, 0xB8FF3D) { Glows = true, Sole = 0xB8FF3D }, HighTops),
        new("Shoes_Boots_Race_Pink", new(Pink, White, Cyan), BuckledBoots),
        new("Shoes_Champion", Champion, BuckledBoots),
        new("Shoes_Dino", Dino, DinoFeet),
        new("Shoes_Circuit", Circuit, HighTops),

        new("Bottom_Jeans_Blue", new(0x3F6BB8, 0xA9C4EA), Jeans),
        new("Bottom_CargoPants_Dark", new(0x3E4566), Cargos),
        new("Bottom_Shorts_Beach", new(0x18BFC8, 0xFF7A1A), Shorts),
        new("Bottom_CargoPants_Sand", new(0xCDB88E), Cargos),
        new("Bottom_Joggers_Red", new(Red), Joggers),
        new("Bottom_RacePants_Volt", new(0x2A3568, Accent: Pink), Leathers),
        new("Bottom_Champion", Champion with { Accent = Gold }, Leathers),
        new("Bottom_Dino", Dino, DinoBottom),
        new("Bottom_Circuit", Circuit, Leathers),

        new("Top_Hoodie_Base_Yellow", new(Gold, Ink, Cyan), HoodedTop, RidingGloves) { Print = new("", "7", Ink) },
        new("Top_Hoodie_Base_Grey", new(0x9CA3B8, 0x3A4058, 0xFF7A1A), HoodedTop, RidingGloves) { Print = new("", "3", 0xFF6A1A) },
        new("Top_Tee_Surf", new(0xFF7A4A, White, 0x18BFC8), PlainTee, RidingGloves) { Print = new("SURF", "55", White) },
        new("Top_Waistcoat_Quilted", new(White, 0x6A3FD8, Gold), Waistcoat, RidingGloves) { Print = new("RUSH", "42", Gold) },
        new("Top_Varsity_Red", new(0xC8283C, 0xF0E6D0, Gold), Varsity, RidingGloves) { Print = new("DOVA", "24", 0xF0E6D0) },
        new("Top_RaceJacket_Volt", new(0x18BFE8, Pink, White), LeatherJacket, RidingGloves) { Print = new("VOLT", "21", White) },
        new("Top_Champion", Champion, LeatherJacket, RidingGloves) { Print = new("CHAMP", "1", Red) },
        new("Top_Dino", Dino, DinoTop, RidingGloves),
        new("Top_Circuit", Circuit, LeatherJacket, RidingGloves) { Print = new("ONLINE", "01", Cyan) },

        new("Head_Cap_Backward", new(Red, Ink, Gold), Cap),
        new("Head_Beanie_Knit", new(0x22B56A, 0x123A3A), Beanie),
        new("Head_Helmet_Open", new(0x7A4DFF, White, 0xB8FF3D), OpenHelmet),
        new("Head_Helmet_Full", new(0xFF6A1A, 0x141B45, Cyan), FullHelmet),
        new("Head_Champion", new(Gold, White, Red), FullHelmet),
        new("Head_Dino", Dino, DinoHood),
        new("Head_Helmet_Display", Circuit, DisplayHelmet) { Display = new("helmet", Helmet.Display) },

        new("FaceMask_Bandana", new(Red), Bandana),
        new("FaceMask_Respirator", new(0x3C4154, Gold, Pink), Respirator),
        new("FaceMask_Tiger", new(0xFF8A1E, Night, 0xFF8FA8), TigerMuzzle),
        new("FaceMask_Display", new(White, Night, Pink) { Glows = true }, DisplayMask) { Display = new("mask", Masks.Display) },

        new("FaceDetail_Moustache", HairBands, Moustache),
        new("FaceDetail_Beard", HairBands, Beard),
        new("FaceDetail_Shades", new(Night, Accent: 0x4A3A8A), Shades),
        new("FaceDetail_StarGlasses", new(Gold, Accent: Pink), StarGlasses),

        // Only rivals wear these.
        new("Top_Hoodie_Mint", new(0x22B56A, 0x123A3A, White), HoodedTop, RidingGloves) { Print = new("", "12", White) },
        new("Top_Hoodie_Berry", new(Pink, 0x241650, Gold), HoodedTop, RidingGloves) { Print = new("", "9", White) },
        new("Top_Tee_Night", new(0x2A2C44, Pink, Cyan), PlainTee, RidingGloves) { Print = new("LOUD", "99", Cyan) },
        new("Top_RaceJacket_Nova", new(White, 0x2F5BEA, 0xB8FF3D), LeatherJacket, RidingGloves) { Print = new("NOVA", "16", 0x2F5BEA) },
        new("Head_Helmet_Full_Ice", new(0x2F5BEA, White, Gold), FullHelmet),
        new("Head_Helmet_Open_Lime", new(0x9BE22E, Night, Pink), OpenHelmet),

        .. ((Garment[])[Ponytail, Pigtails, Buns, Bob, Curls, Crop, Mohawk, Quiff])
            .Select(style => new Piece($"Hair_{char.ToUpperInvariant(style.Name[0])}{style.Name[1..]}", HairBands, style)),
    ];

    /// <summary>
    /// Compares ids exactly, with upper and lower case distinct, and gives null when none fits, so
    /// callers have to handle a missing piece.
    /// </summary>
    public static Piece? Find(string id) => Array.Find(All, piece => piece.Id == id);
}
