using Dova.Engine;

namespace Dova.UI.Style;

/// <summary>A button's face, the edge below it, and what is written on it. The colour tells what a press does.</summary>
public readonly record struct ButtonColors(Tone Face, Color Lip, Color Ink)
{
    public static readonly ButtonColors Primary = new(Tone.Of(0xFFE06A, 0xFFAA1E), Color.Rgb(0xB85A06), Palette.InkOnBright);
    public static readonly ButtonColors Advert = new(Tone.Of(0xAE87FF, 0x7441F2), Color.Rgb(0x3D1A9E), Palette.Text);
    public static readonly ButtonColors Free = new(Tone.Of(0x86F3FF, 0x17BEEC), Color.Rgb(0x0A639E), Palette.Navy);
    public static readonly ButtonColors Neutral = new(Tone.Of(0x5D73DC, 0x3B4CAF), Color.Rgb(0x1C2768), Palette.Text);
    public static readonly ButtonColors Hot = new(Tone.Of(0xD6205E, 0xB4144F), Color.Rgb(0x700B35), Palette.Text);

    /// <summary>The price can't be paid, but a press offers a way.</summary>
    public static readonly ButtonColors TooPoor = new(Tone.Of(0xE8CF98, 0xCFA868), Color.Rgb(0x80592E), Palette.TooPoor);
    public static readonly ButtonColors Disabled = new(Tone.Of(0x3F4A86, 0x323C72), Color.Rgb(0x1E2652), Color.Rgb(0xA6B1E2));
    public static readonly ButtonColors Locked = new(Tone.Of(0x202A62, 0x182050), Color.Rgb(0x0C1236), Palette.QuietText);

    /// <summary>A text as it is written on this button: light letters carry an outline.</summary>
    public TextStyle Write(TextStyle style) => Ink == Palette.Text ? style.In(Ink).Outlined(3, 3, Lip) : style.In(Ink);
}
