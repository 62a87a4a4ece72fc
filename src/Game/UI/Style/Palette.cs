using Dova.Engine;

namespace Dova.UI.Style;

/// <summary>The interface's colours, each with one role.</summary>
public static class Palette
{
    /// <summary>The main action, the player, the selected tab.</summary>
    public static readonly Color Yellow = Color.Rgb(0xFFC531);

    /// <summary>Nitro, what is free, progress.</summary>
    public static readonly Color Cyan = Color.Rgb(0x2BD9FF);

    /// <summary>Adverts, always with the film mark.</summary>
    public static readonly Color Violet = Color.Rgb(0x8B5CFF);

    /// <summary>Badges, what is new, closing.</summary>
    public static readonly Color Magenta = Color.Rgb(0xFF3D81);

    /// <summary>Bike power, and too little of it.</summary>
    public static readonly Color Orange = Color.Rgb(0xFF7A1A);

    public static readonly Color Success = Color.Rgb(0xAAFF00);

    /// <summary>Outlines of letters over the scene, the dark end of panels.</summary>
    public static readonly Color Navy = Color.Rgb(0x0E1538);

    /// <summary>Tracks, shades and shadows.</summary>
    public static readonly Color Well = Color.Rgb(0x080D28);

    /// <summary>The light end of panels.</summary>
    public static readonly Color Surface = Color.Rgb(0x1A2460);
    public static readonly Color Line = Color.Rgb(0x4A5DBE);

    public static readonly Color Text = Color.Rgb(0xF4F6FF);
    public static readonly Color QuietText = Color.Rgb(0xB4C0F2);
    public static readonly Color DisabledText = Color.Rgb(0x8390CC);
    public static readonly Color InkOnBright = Color.Rgb(0x2A1440);
    public static readonly Color TooPoor = Color.Rgb(0x9A0030);
}
