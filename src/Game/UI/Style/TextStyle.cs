using Dova.Engine;
using Dova.Engine.Canvas2D;

namespace Dova.UI.Style;

/// <summary>Size, colour and make of a text.</summary>
public sealed record TextStyle(float Size)
{
    public Font Font { get; init; } = Font.Display;
    public Color Color { get; init; } = Palette.Text;
    public float Tracking { get; init; }
    public TextLook Look { get; init; } = TextLook.Plain;

    public TextStyle In(Color color) => this with { Color = color };

    /// <summary>For letters over the scene: an outline, repeated lower as a drop.</summary>
    public TextStyle Outlined(float width, float drop = 0, Color? color = null) =>
        With(width, drop, color ?? Palette.Navy, new Tone(Look.Top, Look.Bottom));

    /// <summary>A shade over the letters, multiplied with their colour.</summary>
    public TextStyle Shaded(Tone tone) => With(Look.Outline, Look.Drop, Look.OutlineColor, tone);

    TextStyle With(float outline, float drop, Color outlineColor, Tone tone) => this with
    {
        Look = new TextLook
        {
            Name = $"Outline {outline}",
            Outline = outline,
            OutlineColor = outlineColor,
            Drop = drop,
            Top = tone.Top,
            Bottom = tone.Bottom,
        },
    };
}
