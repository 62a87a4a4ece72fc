/*
 * Lays out the start screen as a blocking panel whose bar and version text are bound to
 * GameLoadScreenViewModel. The screen holds no state of its own: whatever loads the game moves the
 * bar through the view model's Progress.
 */
using Dova.Engine.Interface;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>Covers the screen while the game starts: its name over a bar that fills.</summary>
public sealed class GameLoadScreen : Panel<GameLoadScreenViewModel>
{
    static readonly TextStyle NameStyle = (Letters.Hero with { Size = 330 }).Shaded(Tone.Of(0xFFF3B0, 0xFFA71E)).Outlined(16, 14);

    /// <summary>
    /// The developer element has only a size and a touch area, so nothing is drawn for it. It
    /// shares the bottom right corner with the version text, and clicks there call
    /// ActivateDeveloperMode.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<GameLoadScreen, GameLoadScreenViewModel>(out var loading, fadeSeconds: 0.1f)
        .With<GameLoadScreen>(screen => screen.Priority = PanelPriority.Blocker)
        [
            Curtain(),
            Text("loading.game", NameStyle).At(Anchor.Center, 0, 120),
            Bar(loading.Get(m => m.Progress), 860, 44, Style.Bar.Gold).At(Anchor.Bottom, 0, 150)
                .Sparks(Icon("glyph-bike", 96, Palette.Text).At(Anchor.Bottom, 0, 10)),
            Safe(Metrics.ScreenMargin)
            [
                Text(loading.Get(m => m.Version), Letters.Caption).At(Anchor.BottomRight),
                new Element("Developer mode").Size(160, 96).At(Anchor.BottomRight).With<TouchArea>().Clicks(loading, m => m.ActivateDeveloperMode)
            ]
        ];

    /// <summary>
    /// Fills the bar to 60 percent for the sample, as Progress counts from 0 to 1.
    /// </summary>
    [ViewSample]
    static void HalfWay(GameLoadScreenViewModel loading) => loading.Progress.Value = 0.6f;
}
