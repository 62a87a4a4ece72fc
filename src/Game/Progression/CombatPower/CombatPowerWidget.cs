/*
 * Draws the player's combat power in two forms, both fed by bindings. Build gives the clickable
 * gauge: it hands the widget's inner CombatPower model to Gauge and lays a warning tag over the
 * result. Comparison gives two large cards, each begun by Side, and takes a CombatPowerViewModel
 * directly, so a window can show it from a view model of its own. Numbers, colours and visibility
 * come from the view models, so a change there needs no rebuilding here.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Motion;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.CombatPower;

/// <summary>The player's power beside what the level asks for.</summary>
public static class CombatPowerWidget
{
    /// <summary>
    /// Shared by both figures of Comparison, so that they stay alike in size; only the player's own
    /// is tinted on top of it.
    /// </summary>
    static readonly TextStyle FigureStyle = (Letters.Hero with { Size = 140 }).Outlined(8, 8);

    /// <summary>
    /// The tag appears while IsLowCombatPower holds, but the click is bound either way: the view
    /// model decides what it opens.
    /// </summary>
    public static Element Build(Model<CombatPowerWidgetViewModel> widget) => Gauge(widget.Inside(m => m.CombatPower))
        .Sounds().With<Button>().Clicks(widget, m => m.Click)
        [
            Row(Gap.Tight, Anchor.Center, new Edges(18, 4)).Named("Warning").Free().At(Anchor.TopRight, -44, -20).On(PlateStyle.Tag)
                .When(widget, m => m.IsLowCombatPower)
                [Icon("glyph-upgrade", 30), Text("power.upgrade", Letters.Caption.In(Palette.Text))].Breathes()
        ];

    /// <summary>The two numbers of the gauge, each with its name.</summary>
    public static Element Comparison(Model<CombatPowerViewModel> power) => Row(Gap.Small, Anchor.Center, new Edges(0, Gap.Small)).Named("Comparison")
    [
        Side("power.yours", Tones.Blue)[Text(power.Get(m => m.CombatPower), FigureStyle).Tints(power.Get(m => m.Color))],
        Icon("power", 170).PopsUp(from: 0, delay: 0.15f),
        Side("power.asked", Tones.Night)[Text(power.Get(m => m.ReqCombatPower), FigureStyle)]
    ];

    /// <summary>The mark on its bar is the level's demand.</summary>
    static Element Gauge(Model<CombatPowerViewModel> power) => Row(Gap.Small, Anchor.Left, new Edges(-2, 14, 30, 14)).Named("Power")
        .Wants(430, 164).On(PlateStyle.Panel)
    [
        Icon("power", 128),
        Column(0, Anchor.Left)
        [
            Text("power.name", Letters.Caption),
            Row(Gap.Tight, Anchor.Left)
            [
                Text(power.Get(m => m.CombatPower), Letters.Title).Named("Own").Tints(power.Get(m => m.Color)),
                Text(power.Say("power.of", m => m.ReqCombatPower), Letters.Label.In(Palette.QuietText))
            ],
            Bar(0, 254, mark: CombatPowerViewModel.RequirementMark).Fills(power.Get(m => m.Fill))
                .Sets(power.Get(m => m.Color), (Bar bar, Color color) => bar.Tone = new Tone(Color.Lerp(color, Color.White, 0.35f), color))
        ]
    ];

    /// <summary>
    /// Gives back a card that already holds its name, and the caller's brackets add the figure to
    /// it.
    /// </summary>
    static Element Side(Words name, Tone tone) =>
        Column(-Gap.Tight, Anchor.Center).Wants(340, 270).On(PlateStyle.Card(tone))[Text(name, Letters.Label.Outlined(4))];
}
