/*
 * Lays out the interface kit with fixed sample values, to be judged by eye. BuildWindow and Build
 * don't depend on each other, and each returns a tree of elements in which the square brackets
 * after a call hold its children. No control is given anything to do when it is used.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Style;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Play.Stages;

/// <summary>Every part of the interface's kit on one screen and in a window: <c>screens UI/Kit</c>, <c>UI/KitWindow</c>.</summary>
static class KitSheet
{
    /// <summary>
    /// The column hangs from the top edge with an offset of 110, so its rows keep their distance
    /// from that edge if the window's height of 640 is changed.
    /// </summary>
    public static Element BuildWindow() => PopUp("SETTINGS", 1100, 640)
    [
        Column(40, Anchor.Top).At(Anchor.Top, 0, 110)
        [
            Row(60)[Text("MUSIC", Letters.Label), Slide(0.7f, 420), Switch(isOn: true)],
            Row(60)[Text("QUALITY", Letters.Label), Choice(420, "LOW", "MIDDLE", "HIGH")],
            Row(24)[Button("BACK", ButtonColors.Neutral), Button("SAVE", ButtonColors.Primary)]
        ]
    ];

    /// <summary>
    /// States that differ only in looks stand side by side: the same RACE button enabled and
    /// disabled, a price in Primary and in TooPoor, a switch on and off, a plain bar and one of
    /// five cells. Keep such pairs together when adding parts. Bar.Gold is written with its
    /// namespace because Bar is also the kit's method here.
    /// </summary>
    public static Element Build() => Group("Kit").With<Image>(back => back.Color = Color.Rgb(0x2C3680))
    [
        Column(34, Anchor.TopLeft).At(Anchor.TopLeft, 64, 40)
        [
            Section("BUTTONS", Palette.Yellow),
            Row(24)
            [
                Button("RACE", ButtonColors.Primary, 270),
                Button("RACE", ButtonColors.Primary, 270).With<Button>(button => button.Interactable = false),
                PriceButton("coin", "850", ButtonColors.Primary, 270),
                PriceButton("coin", "14 900", ButtonColors.TooPoor, 270),
                Button("FREE", ButtonColors.Free, 220),
                Button(ButtonColors.Neutral, 250)[Icon("glyph-support", 52), Text("HELP", ButtonColors.Neutral.Write(Letters.Value))],
                SquareButton("glyph-close", ButtonColors.Hot)
            ],
            Section("CONTROLS", Palette.Cyan),
            Row(50)[Switch(isOn: true), Switch(), Slide(0.6f), Choice(360, "LOW", "MIDDLE", "HIGH")],
            Row(50)[Field("YOUR NAME", 12), Counter("gem", "346"), Counter("ticket", "3/5", canBuy: false)],
            Section("CARDS, BARS AND BADGES", Palette.Magenta),
            Row(40, Anchor.Left)
            [
                Card("coin", "240", Tone.Of(0xFFD873, 0xFF8F1F)),
                Card("nitro", "1", Tone.Of(0x7BEAFF, 0x1488D6))[Badge("3")],
                Column(30)[Bar(0.6f, 380, 34), Bar(0.4f, 380, 34, Dova.UI.Style.Bar.Gold, cells: 5),
                    Row(20)[Tag("NEW"), Tag("LEVEL 12", PlateStyle.Glass)]],
                Panel().Wants(520, 230)[Paragraph("Sentences are upright and in mixed case. They break into lines where the panel ends.")
                    .Fill(new Edges(50, 24))]
            ]
        ]
    ];
}
