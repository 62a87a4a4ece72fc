using Dova.Engine;

namespace Dova.World;

/// <summary>The colours that all levels share. What sets a level's mood is in its theme.</summary>
public static class WorldColors
{
    public static readonly Color Yellow = Color.Rgb(0xFFC531);
    public static readonly Color Orange = Color.Rgb(0xFF7A1A);
    public static readonly Color Cyan = Color.Rgb(0x2BD9FF);
    public static readonly Color Magenta = Color.Rgb(0xFF3D81);
    public static readonly Color Navy = Color.Rgb(0x0E1538);
    public static readonly Color OffWhite = Color.Rgb(0xF4F6FF);

    public static readonly Color RoyalBlue = Color.Rgb(0x2B3FC0);
    public static readonly Color Concrete = Color.Rgb(0xB9B4C4);
    public static readonly Color DarkConcrete = Color.Rgb(0x6E6C86);
    public static readonly Color PaleConcrete = Color.Rgb(0xD9C8C8);
    public static readonly Color Steel = Color.Rgb(0x4A5275);
    public static readonly Color Wood = Color.Rgb(0xA8683F);

    public static readonly Color[] Containers =
        [Color.Rgb(0xE2552E), Color.Rgb(0x2F78C4), Color.Rgb(0xF0B429), Color.Rgb(0x2FA08A), Color.Rgb(0xB5427A), Color.Rgb(0xDCE2F2)];
}
