using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Interface;
using Vell;
using static Dova.Engine.Interface.Elements;

namespace Dova.UI.Style;

/// <summary>The parts from which the game's screens are written. Import them with <c>using static</c>.</summary>
public static partial class Kit
{
    /// <summary>A text as large as it needs; given a place and size of its own it shrinks to fit, down to a caption.</summary>
    public static Element Text(Words text, TextStyle style, Anchor align = Anchor.Center) => text.WriteOn(new Element("Text").With<RichText>(label =>
    {
        label.Font = style.Font;
        label.FontSize = style.Size;
        label.FontMaterial = style.Look;
        label.Color = style.Color;
        label.Tracking = style.Tracking;
        label.Alignment = align;
        label.SmallestSize = Letters.Caption.Size;
    })).Fitted();

    /// <summary>For a name as the player wrote it: nothing in the text is read as a mark.</summary>
    public static Element Literal(this Element text) => text.With<RichText>(label => label.ReadsMarks = false);

    /// <summary>A sentence or more, broken into lines.</summary>
    public static Element Paragraph(Words text, Anchor align = Anchor.TopLeft, TextStyle? style = null) =>
        Text(text, style ?? Letters.Reading, align)
            .With<RichText>(label => (label.Wraps, label.LineHeight) = (true, 1.35f))
            .Fitted(width: false);

    /// <summary>A picture of the folder "icons". Those that are called "glyph-..." have one colour and take the tint.</summary>
    public static Element Icon(Symbol icon, float size, Color? tint = null) => icon.DrawOn(Picture(null, size, size), "ui/icons")
        .Named(icon.Name)
        .With<Image>(image => image.Color = tint ?? Color.White);

    public static Element Panel(PlateStyle? style = null) => new Element("Panel")
        .With<Plate>(plate => plate.Style = style ?? PlateStyle.Panel);

    /// <summary>A row or column lies on a plate.</summary>
    public static Element On(this Element element, PlateStyle style) => element.With<Plate>(plate => plate.Style = style);

    /// <summary>What follows in brackets is written on the button, in a row.</summary>
    public static Element Button(ButtonColors colors, float width = 360, float height = 120)
    {
        var content = Row(14, Anchor.Center, new Edges(height * Metrics.Slant, 0)).Named("Content").With<CanvasGroup>();
        return new Element("Button")
            .Size(width, height)
            .Wants(width, height)
            .With<ButtonFace>(face =>
            {
                face.Colors = colors;
                face.Content = content.Rectangle;
            })
            .Sounds().With<Button>()
            .Into(content.Fill());
    }

    public static Element Button(Words label, ButtonColors colors, float width = 360, float height = 120) =>
        Button(colors, width, height).Named(label.Name)[Text(label, colors.Write(Letters.Value)).Unfitted()];

    /// <summary>A button with a sign before its word. Glyphs take the colour of the letters.</summary>
    public static Element Button(Symbol icon, Words label, ButtonColors colors, float width = 360, float height = 120) =>
        Button(colors, width, height).Named(label.Name)
        [
            Icon(icon, 48, icon.Name.StartsWith("glyph-") ? colors.Ink : null),
            Text(label, colors.Write(Letters.Label)).Unfitted()
        ];

    /// <summary>
    /// Answers a press with a sound of the folder "audio/effects". It stands before the control, which may hide or grey out itself when it
    /// is pressed: then nothing behind it hears of the press.
    /// </summary>
    public static Element Sounds(this Element element, string sound = "click") => element
        .With<UIButtonSound>(button => button.pointerClickSound = Assets.Require<SoundEvent>("audio/effects/" + sound));

    /// <summary>Pays with a currency.</summary>
    public static Element PriceButton(Symbol icon, Words amount, ButtonColors colors, float width = 360, float height = 120) =>
        Button(colors, width, height).Named("Price").IsCostly()[Icon(icon, 58), Text(amount, colors.Write(Letters.Value)).Unfitted()];

    public static Element SquareButton(Symbol icon, ButtonColors? colors = null, float size = Selectable.SmallestTouchArea)
    {
        var shown = colors ?? ButtonColors.Neutral;
        return Button(shown, size * 1.12f, size).Named(icon.Name)[Icon(icon, size * 0.56f, shown.Ink)];
    }

    /// <summary>A word on a coloured plate.</summary>
    public static Element Tag(Words text, PlateStyle? style = null, Color? ink = null) => Row(0, Anchor.Center, new Edges(22, 4))
        .Named("Tag")
        .With<Plate>(plate => plate.Style = style ?? PlateStyle.Tag)
        [Text(text, Letters.Caption.In(ink ?? Palette.Text) with { Size = 30 })];

    public static Element Bar(float part, float width = 300, float height = 28, Tone? tone = null, float mark = -1) =>
        new Element("Bar").Size(width, height).Wants(width, height).With<Bar>(bar =>
            (bar.FillAmount, bar.Tone, bar.Mark) = (part, tone ?? Style.Bar.Progress, mark));

    public static Element Bar(Bound<float> part, float width = 300, float height = 28, Tone? tone = null) =>
        Bar(0, width, height, tone).Fills(part);

    /// <summary>A rider's face, from the folder "portraits".</summary>
    public static Element Face(Symbol face, float size) => face.DrawOn(new Element("Portrait")
        .Size(size * 1.19f, size)
        .Wants(size * 1.19f, size)
        .With<Portrait>(), "ui/portraits");

    /// <summary>A tile that shows one thing with its name or amount.</summary>
    public static Element Card(Symbol icon, Words amount, Tone fill, float width = 210, float height = 230) => new Element("Card")
        .With<Plate>(plate => plate.Style = PlateStyle.Card(fill))
        .Size(width, height)
        .Wants(width, height)
        [
            Icon(icon, Math.Min(width * 0.74f, height * 0.66f)).At(Anchor.Top, 3, height * 0.06f),
            Text(amount, Letters.Value.Outlined(5, 4)).Named("Amount").At(Anchor.Bottom, -4, 10)
        ];

    /// <summary>A title with two coloured strokes before it.</summary>
    public static Element Section(Words title, Color accent) => Row(0, Anchor.Left).Named(title.Name)
        [
            Stroke(16, accent),
            Stroke(6, accent.WithAlpha(0.7f)),
            Text(title, Letters.Value.Outlined(4, 4)).With<RichText>(text => text.Margin = new Edges(8, 0))
        ];

    /// <summary>Hides everything behind it and catches every touch.</summary>
    public static Element Curtain() => new Element("Curtain").Fill().With<EveningRoad>(lines => lines.RaycastTarget = true);

    static Element Stroke(float width, Color color) => new Element("Stroke").Wants(width + 44 * Metrics.Slant, 44)
        .With<Plate>(plate => plate.Style = new PlateStyle(color) { Radius = 0, Depth = Depth.Flat, Light = 0 });
}
