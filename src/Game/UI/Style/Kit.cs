using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;

namespace Dova.UI.Style;

/// <summary>The parts from which the game's screens are written. Import them with <c>using static</c>.</summary>
public static partial class Kit
{
    const float PlusWidth = 68;

    /// <summary>A text as large as it needs; given a place and size of its own it shrinks to fit, down to a caption.</summary>
    public static Element Text(string text, TextStyle style, Anchor align = Anchor.Center) => new Element("Text").With<RichText>(label =>
    {
        label.Text = text;
        label.Font = style.Font;
        label.FontSize = style.Size;
        label.FontMaterial = style.Look;
        label.Color = style.Color;
        label.Tracking = style.Tracking;
        label.Alignment = align;
        label.SmallestSize = Letters.Caption.Size;
    }).Fitted();

    /// <summary>A sentence or more, broken into lines.</summary>
    public static Element Paragraph(string text, Anchor align = Anchor.TopLeft) => Text(text, Letters.Reading, align)
        .With<RichText>(label => (label.Wraps, label.LineHeight) = (true, 1.35f))
        .Fitted(width: false);

    /// <summary>A picture of the folder "icons". Those that are called "glyph-..." have one colour and take the tint.</summary>
    public static Element Icon(string name, float size, Color? tint = null) => Picture(Sprite.Load("ui/icons/" + name), size, size)
        .Named(name)
        .With<Image>(image => image.Color = tint ?? Color.White);

    public static Element Panel(PlateStyle? style = null) => new Element("Panel")
        .With<Plate>(plate => plate.Style = style ?? PlateStyle.Panel);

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
            .With<Button>().Clicks()
            .Into(content.Fill());
    }

    public static Element Button(string label, ButtonColors colors, float width = 360, float height = 120) =>
        Button(colors, width, height)[Text(label, colors.Write(Letters.Value))];

    /// <summary>Answers a click with a sound of the folder "audio/effects".</summary>
    public static Element Clicks(this Element element, string sound = "click") => element
        .With<UIButtonSound>(button => button.pointerClickSound = Assets.Require<SoundEvent>("audio/effects/" + sound));

    /// <summary>Pays with a currency.</summary>
    public static Element PriceButton(string icon, string amount, ButtonColors colors, float width = 360, float height = 120) =>
        Button(colors, width, height)[Icon(icon, 58), Text(amount, colors.Write(Letters.Value))];

    public static Element SquareButton(string icon, ButtonColors? colors = null, float size = Selectable.SmallestTouchArea)
    {
        var shown = colors ?? ButtonColors.Neutral;
        return Button(shown, size * 1.12f, size).Named(icon)[Icon(icon, size * 0.56f, shown.Ink)];
    }

    /// <summary>A number or a mark that asks for attention, at the upper right corner of what it lies in.</summary>
    public static Element Badge(string text = "!") => Row(0, Anchor.Center, new Edges(13, 3)).Named("Badge")
        .With<Plate>(plate => plate.Style = PlateStyle.Badge)
        .With<LayoutElement>(wish => (wish.IgnoreLayout, wish.MinWidth, wish.MinHeight) = (true, 46, 46))
        .At(Anchor.TopRight, -12, -16)[Text(text, Letters.Body with { Size = 34 })];

    /// <summary>A word on a coloured plate.</summary>
    public static Element Tag(string text, PlateStyle? style = null, Color? ink = null) => Row(0, Anchor.Center, new Edges(22, 4))
        .Named("Tag")
        .With<Plate>(plate => plate.Style = style ?? PlateStyle.Tag)
        [Text(text, Letters.Caption.In(ink ?? Palette.Text) with { Size = 30 })];

    public static Element Bar(float part, float width = 300, float height = 28, Tone? tone = null, float mark = -1, int cells = 1) =>
        new Element("Bar").Size(width, height).Wants(width, height).With<Bar>(bar =>
            (bar.FillAmount, bar.Tone, bar.Mark, bar.Cells) = (part, tone ?? Style.Bar.Progress, mark, cells));

    /// <summary>How much the player has of something, and the way to more of it.</summary>
    public static Element Counter(string icon, string amount, bool canBuy = true) => Row(8, Anchor.Left)
        .Named(icon)
        .With<Row>(row => row.Padding = new Edges(-8, 0, canBuy ? 12 : 26, 0))
        .With<Plate>(plate => plate.Style = PlateStyle.Glass)
        .With<LayoutElement>(wish => (wish.MinHeight, wish.PreferredHeight) = (72, 72))
        .With<Button>().Clicks()
        [
            Icon(icon, 84),
            Text(amount, Letters.Value).Named("Amount"),
            canBuy ? Plus() : null
        ];

    /// <summary>A rider's face, from the folder "portraits".</summary>
    public static Element Face(string name, float size, Color? backdrop = null) => new Element("Portrait")
        .Size(size * 1.19f, size)
        .Wants(size * 1.19f, size)
        .With<Portrait>(portrait =>
        {
            portrait.Sprite = Sprite.Load("ui/portraits/" + name);
            portrait.Backdrop = backdrop ?? portrait.Backdrop;
        });

    /// <summary>A tile that shows one thing with its name or amount.</summary>
    public static Element Card(string icon, string amount, Tone fill, float width = 210, float height = 230) => new Element("Card")
        .With<Plate>(plate => plate.Style = PlateStyle.Card(fill))
        .Size(width, height)
        .Wants(width, height)
        [
            Icon(icon, Math.Min(width * 0.74f, height * 0.66f)).At(Anchor.Top, 3, height * 0.06f),
            Text(amount, Letters.Value.Outlined(5, 4)).Named("Amount").At(Anchor.Bottom, -4, 10)
        ];

    /// <summary>A title with two coloured strokes before it.</summary>
    public static Element Section(string title, Color accent) => Row(0, Anchor.Left).Named(title)
        [
            Stroke(16, accent),
            Stroke(6, accent.WithAlpha(0.7f)),
            Text(title, Letters.Value.Outlined(4, 4)).With<RichText>(text => text.Margin = new Edges(8, 0))
        ];

    /// <summary>
    /// A small window with a title, for a view that is a pop-up: the shade behind it comes from the frame. What follows in brackets lies
    /// in the window.
    /// </summary>
    public static Element PopUp(string title, float width, float height) => Group(title)
        .Into(Panel(PlateStyle.PopUp).Named("Window").At(Anchor.Center).Size(width, height).With<Plate>(plate => plate.RaycastTarget = true)
        [
            Row(0, Anchor.Center, new Edges(85, 18)).Named("Title").At(Anchor.Top, 0, -54).With<Plate>(plate => plate.Style = PlateStyle.Title)
                [Text(title, Letters.Title.In(Palette.InkOnBright))],
            SquareButton("glyph-close", ButtonColors.Hot).Named("Close").At(Anchor.TopRight, -24, -32)
        ]);

    /// <summary>Hides everything behind it and catches every touch.</summary>
    public static Element Curtain() => new Element("Curtain").Fill().With<EveningRoad>(lines => lines.RaycastTarget = true);

    static Element Stroke(float width, Color color) => new Element("Stroke").Wants(width + 44 * Metrics.Slant, 44)
        .With<Plate>(plate => plate.Style = new PlateStyle(color) { Radius = 0, Depth = Depth.Flat, Light = 0 });

    static Element Plus() => new Element("Plus").Wants(PlusWidth, 58)
        .With<Plate>(plate => plate.Style = new PlateStyle(ButtonColors.Primary.Face) { Radius = 10, Depth = Depth.Flat, Light = 0.7f })
        [Icon("glyph-plus", 38, Palette.InkOnBright).At(Anchor.Center)];
}
