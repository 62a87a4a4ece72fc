using System.Numerics;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;

namespace Dova.UI.Style;

/// <summary>The parts from which the game's screens are written. Import them with <c>using static</c>.</summary>
public static class Kit
{
    const float PlusWidth = 68;

    /// <summary>For what is filled in: fields, lists to choose from.</summary>
    static readonly PlateStyle Sunken = new(Tone.Of(0x060A22, 0x121A4A)) { Slant = 0, Depth = Depth.Flat, Light = 0.2f, Outline = 2, OutlineColor = Palette.Line };

    static readonly Edges FieldMargin = new(28, 0);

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
    public static Element Icon(string name, float size, Color? tint = null) => Picture(Sprite.Load("icons/" + name), size, size)
        .Named(name)
        .With<Image>(image => image.Color = tint ?? Color.White);

    public static Element Panel(PlateStyle? style = null) => new Element("Panel").With<Plate>(plate => plate.Style = style ?? PlateStyle.Panel);

    /// <summary>What follows in brackets is written on the button, in a row.</summary>
    public static Element Button(ButtonColors colors, float width = 360, float height = 120)
    {
        var content = Row(14, Anchor.Center, new Edges(height * Metrics.Slant, 0)).Named("Content").With<CanvasGroup>();
        content.Object.GetComponent<ContentFitter>()!.Enabled = false;
        return new Element("Button")
            .Size(width, height)
            .Wants(width, height)
            .With<ButtonFace>(face =>
            {
                face.Colors = colors;
                face.Content = content.Rectangle;
            })
            .With<Button>()
            .Into(content.Fill());
    }

    public static Element Button(string label, ButtonColors colors, float width = 360, float height = 120) =>
        Button(colors, width, height)[Text(label, colors.Write(Letters.Value))];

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
    public static Element Tag(string text, PlateStyle? style = null, Color? ink = null) => Row(0, Anchor.Center, new Edges(22, 4)).Named("Tag")
        .With<Plate>(plate => plate.Style = style ?? PlateStyle.Badge with { Slant = Metrics.Slant, Radius = 7, Light = 0.55f, Outline = 0 })
        [Text(text, Letters.Caption.In(ink ?? Palette.Text) with { Size = 30 })];

    public static Element Bar(float part, float width = 300, float height = 28, Tone? tone = null, float mark = -1, int cells = 1) => new Element("Bar")
        .Size(width, height)
        .Wants(width, height)
        .With<Bar>(bar => (bar.FillAmount, bar.Tone, bar.Mark, bar.Cells) = (part, tone ?? Style.Bar.Progress, mark, cells));

    /// <summary>How much the player has of something, and the way to more of it.</summary>
    public static Element Counter(string icon, string amount, bool canBuy = true) => Row(8, Anchor.Left, new Edges(-8, 0, canBuy ? 12 : 26, 0)).Named(icon)
        .With<Plate>(plate => plate.Style = PlateStyle.Glass)
        .With<LayoutElement>(wish => (wish.MinHeight, wish.PreferredHeight) = (72, 72))
        .With<Button>()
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
            portrait.Sprite = Sprite.Load("portraits/" + name);
            portrait.Backdrop = backdrop ?? portrait.Backdrop;
        });

    /// <summary>A tile that shows one thing with its name or amount.</summary>
    public static Element Card(string icon, string amount, Tone fill, float width = 210, float height = 230) => Panel(PlateStyle.Card(fill)).Named("Card")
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

    /// <summary>A shade over the screen and a window with a title. What follows in brackets lies in the window.</summary>
    public static Element PopUp(string title, float width, float height) => Group(title)
        .With<Image>(shade => (shade.Color, shade.RaycastTarget) = (Palette.Well.WithAlpha(0.7f), true))
        .Into(Panel(PlateStyle.PopUp).Named("Window").At(Anchor.Center).Size(width, height).With<Plate>(plate => plate.RaycastTarget = true)
        [
            Row(0, Anchor.Center, new Edges(85, 18)).Named("Title").At(Anchor.Top, 0, -54)
                .With<Plate>(plate => plate.Style = new PlateStyle(ButtonColors.Primary.Face) { Light = 0.8f, Outline = 4.5f, OutlineColor = Palette.Well })
                [Text(title, Letters.Title.In(Palette.InkOnBright))],
            SquareButton("glyph-close", ButtonColors.Hot).Named("Close").At(Anchor.TopRight, -24, -32)
        ]);

    public static Element Switch(bool isOn = false) => new Element("Switch").Size(156, 68).Wants(156, 68)
        .With<SwitchFace>().Get(out SwitchFace face)
        .With<Toggle>(toggle => (toggle.CheckMark, toggle.IsOn) = (face, isOn));

    public static Element Slide(float value, float width = 360) => new Element("Slide").Size(width, 82).Wants(width, 82)
        .With<TouchArea>()
        [
            Bar(value, width, 32).Along(Anchor.Left, 0).Fill(new Edges(0, 25)).Get(out Bar bar),
            new Element("Way").Fill(new Edges(42, 0))[Knob().Get(out Plate knob)]
        ]
        .With<Slider>(slider =>
        {
            (slider.Fill, slider.Handle) = (bar.Transform.Rectangle, knob.Transform.Rectangle);
            slider.Value = value;
        });

    /// <summary>A line for the player to write in.</summary>
    public static Element Field(string placeholder, int limit = 0, float width = 560) => new Element("Field").Size(width, 96).Wants(width, 96)
        .With<Plate>(plate => plate.Style = Sunken)
        [
            Text(placeholder, Letters.Label.In(Palette.DisabledText), Anchor.Left).Named("Placeholder").Fitted(false, false).Fill(FieldMargin).Get(out RichText hint),
            Text("", Letters.Label, Anchor.Left).Fitted(false, false).Fill(FieldMargin).Get(out RichText text)
        ]
        .With<InputField>(field => (field.TextComponent, field.Placeholder, field.CharacterLimit) = (text, hint, limit));

    /// <summary>One choice of several, from a list that opens below it.</summary>
    public static Element Choice(float width = 360, params ReadOnlySpan<string> options)
    {
        var choice = new Element("Choice").Size(width, 80).Wants(width, 80)
            .With<Plate>(plate => plate.Style = Sunken)
            [
                Text("", Letters.Label, Anchor.Left).Fitted(false, false).Fill(FieldMargin).Get(out RichText label),
                Icon("glyph-next", 40, Palette.Yellow).At(Anchor.Right).With<RectTransform>(icon =>
                {
                    (icon.Pivot, icon.AnchoredPosition) = (new Vector2(0.5f), new Vector2(-48, 0));
                    icon.Transform.LocalEulerAngles = new Vector3(0, 0, -90);
                }),
                Column(4, Anchor.Top, new Edges(10)).Named("List").At(Anchor.Top, 0, 88).Hidden().With<Plate>(plate => plate.Style = PlateStyle.PopUp with { Slant = 0 })
                [
                    new Element("Item").Wants(width - 20, 76).With<TabFace>(face => face.HasDivider = false).With<Button>()[Text("", Letters.Label).Fitted(false, false).Fill()].Hidden().Get(out Button item)
                ].Get(out Plate list)
            ]
            .With<Dropdown>(dropdown => (dropdown.Label, dropdown.Item, dropdown.List) = (label, item, list.Transform.Rectangle));
        foreach (var option in options)
            choice.Object.GetComponent<Dropdown>()!.AddOption(option);
        return choice;
    }

    static Element Knob() => new Element("Knob").Size(84, 0).Between(Vector2.Zero, new Vector2(0, 1)).With<RectTransform>(knob => knob.SizeDelta = new Vector2(84, 0))
        .With<Plate>(plate => plate.Style = new PlateStyle(Tone.Of(0xFFFFFF, 0xC9D6FF)) { Light = 1 });

    static Element Stroke(float width, Color color) => new Element("Stroke").Wants(width + 44 * Metrics.Slant, 44)
        .With<Plate>(plate => plate.Style = new PlateStyle(color) { Radius = 0, Depth = Depth.Flat, Light = 0 });

    static Element Plus() => new Element("Plus").Wants(PlusWidth, 58)
        .With<Plate>(plate => plate.Style = new PlateStyle(ButtonColors.Primary.Face) { Radius = 10, Depth = Depth.Flat, Light = 0.7f })
        [Icon("glyph-plus", 38, Palette.InkOnBright).At(Anchor.Center)];
}
