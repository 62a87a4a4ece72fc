using System.Numerics;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Inputs;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;
using static Panto.ViewElements;

namespace Dova.UI;

/// <summary>The moment before a race: which one it is, and how it is ridden. Nothing here catches a touch, for a touch starts it.</summary>
public sealed class RaceStartScreen : Window<RaceStartScreenViewModel>, IRidingWindow
{
    const float KeyHeight = 60;

    static readonly TextStyle LevelStyle = (Letters.Headline with { Size = 104 }).Outlined(7, 7);
    static readonly TextStyle SettingStyle = Letters.Value.In(Palette.Yellow).Outlined(5, 4);
    static readonly TextStyle PromptStyle = Letters.Title.Outlined(7, 6);
    static readonly PlateStyle KeyStyle = new(Tone.Of(0xFFFFFF, 0xC9D6FF))
    {
        Radius = Metrics.SmallRadius, Depth = Depth.Low, Light = 1, Outline = 3.5f, OutlineColor = Palette.Navy,
    };

    [ViewTemplate]
    static Element Build() => View<RaceStartScreen>(out var model)
    [
        Safe(Metrics.ScreenMargin)
        [
            Column(-8, Anchor.TopRight).Named("Level").At(Anchor.TopRight)
            [
                Row(24, Anchor.TopLeft)
                    [Text("LEVEL", LevelStyle), Text("1", LevelStyle).Shows(model, nameof(RaceStartScreenViewModel.LevelNumber))],
                Text("", SettingStyle).Named("Setting").Shows(model, nameof(RaceStartScreenViewModel.SettingName))
            ],
            Prompt().At(Anchor.Bottom, 0, 124).Breathes(),
            Controls().At(Anchor.Bottom)
        ]
    ];

    static Element Prompt() => Row(16, Anchor.Center).Named("Prompt")
    [
        Chevrons("glyph-previous", 0.4f, 0.7f, 1),
        Text("HOLD", PromptStyle), Key("W"), Text("OR", Letters.Label.Outlined(5, 4)), Key("SPACE", 170), Text("TO RACE", PromptStyle),
        Chevrons("glyph-next", 1, 0.7f, 0.4f)
    ];

    static Element Controls() => Row(56, Anchor.Center, new Edges(56, 14)).Named("Controls")
        .With<Plate>(plate => plate.Style = PlateStyle.Glass)
        [
            Row(12, Anchor.Center).Named("Keys")
            [
                Text("STEER", Letters.Label.In(Palette.Yellow)).With<RichText>(text => text.Margin = new Edges(0, 0, 8, 0)),
                Key("A"), Key("D"), Text("OR", Letters.Caption), ArrowKey("glyph-previous"), ArrowKey("glyph-next")
            ],
            Hint("MOUSE", "Hold and drag"),
            Hint("GAMEPAD", "Right trigger, left stick")
        ];

    static Element Hint(string device, string use) => Column(-2, Anchor.Left).Named(device)
        [Text(device, Letters.Caption), Text(use, Letters.Reading)];

    static Element Key(string label, float width = 72) => Cap(width)[Text(label, Letters.Label.In(Palette.Navy)).At(Anchor.Center)];

    static Element ArrowKey(string icon) => Cap(72)[Icon(icon, 34, Palette.Navy).At(Anchor.Center)];

    static Element Cap(float width) => Panel(KeyStyle).Named("Key").Wants(width, KeyHeight);

    static Element Chevrons(string icon, params ReadOnlySpan<float> opacities)
    {
        var row = Row(-8, Anchor.Center).Named("Chevrons");
        foreach (var opacity in opacities)
            _ = row[Icon(icon, 46, Palette.Yellow.WithAlpha(opacity))
                .With<Outline>(line => (line.EffectColor, line.EffectDistance) = (Palette.Navy, new Vector2(3)))];
        return row;
    }
}
