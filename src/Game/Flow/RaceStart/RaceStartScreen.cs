using Dova.CombatPower;
using Dova.Engine.Interface;
using Dova.Inputs;
using Dova.Offers;
using Dova.UI.Commands;
using Dova.TrophyRoad;
using Dova.Tutorial.Controls;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>The moment before a race, over the grid. Only its buttons catch a touch: anywhere else a touch starts the race.</summary>
public sealed class RaceStartScreen : Window<RaceStartScreenViewModel>, IRidingWindow, IRaceStartWindow, ICountersWindow
{
    /// <summary>The profile and the counters lie above it.</summary>
    const float Top = 128;

    static readonly TextStyle LevelStyle = (Letters.Headline with { Size = 104 }).Outlined(7, 7);
    static readonly TextStyle PromptStyle = Letters.Title.Outlined(7, 6);

    bool refreshOnFocusGained;

    public Counters? WantedCounters => Counters.All | Counters.Store;

    protected override void OnFocusLost()
    {
        base.OnFocusLost();
        refreshOnFocusGained = true;
    }

    protected override void OnFocusGained()
    {
        base.OnFocusGained();
        if (refreshOnFocusGained)
            ViewModel?.Refresh();
        refreshOnFocusGained = false;
    }

    [ViewTemplate]
    static Element Build() => View<RaceStartScreen, RaceStartScreenViewModel>(out var start).Control("RaceStart")
    [
        Safe(Metrics.ScreenMargin)
        [
            SquareButton("glyph-settings").Named("Settings").At(Anchor.TopRight).Clicks(start, m => m.OpenSettings),
            Column(Gap.Normal, Anchor.TopLeft).Named("Level").At(Anchor.TopLeft, 0, Top).GrowsWithScreen(0.55f)
            [
                Column(-12, Anchor.TopLeft)
                [
                    Text(start.Say("start.level", m => m.LevelNumber), LevelStyle).When(start, m => !m.IsChallenge.Value),
                    Text("start.challenge", LevelStyle).When(start, m => m.IsChallenge),
                    Text(start.Get(m => m.SettingName), Letters.Label.In(Palette.Yellow).Outlined(5, 4)).Named("Setting")
                ],
                TrophyRoadWidget.Build(start.Inside(m => m.TrophyRoadWidget)).When(start, m => m.IsLeagueWidgetAvailable),
                CombatPowerWidget.Build(start.Inside(m => m.CombatPowerWidget))
            ],
            OfferTiles.Build(start.Inside(m => m.OffersPanel)).At(Anchor.TopRight, 0, Top + Gap.Normal).GrowsWithScreen(0.45f),
            Column(Gap.Small).At(Anchor.Bottom, 0, MainMenuPanel.Height).GrowsWithScreen()[Prompt().Breathes(), Steering()]
                .Control("RaceStart/Prompt").With<GenericControl>(prompt => prompt.RenderableComponents = [prompt.Owner])
        ]
    ];

    static Element Prompt() => Row(Gap.Normal, Anchor.Center).Named("Prompt")
        [Chevrons("glyph-previous", 0.4f, 0.7f, 1), DeviceText("start.prompt", PromptStyle), Chevrons("glyph-next", 1, 0.7f, 0.4f)];

    static Element Steering() => Row(0, Anchor.Center, new Edges(36, 6)).Named("Steering").On(PlateStyle.Glass)
        [DeviceText("start.steering", Letters.Reading)];

    static Element Chevrons(string icon, params float[] opacities) => Row(-8, Anchor.Center).Named("Chevrons")
    [
        [.. opacities.Select(opacity => Icon(icon, 46, Palette.Yellow.WithAlpha(opacity))
            .With<Outline>(line => (line.EffectColor, line.EffectDistance) = (Palette.Navy, new Vector2(3))))]
    ];

    [ViewSample]
    static RaceStartScreenViewModel AsInTheGame(RaceStartScreenViewModel start) => start;

    [ViewSample]
    static RaceStartScreenViewModel Weak(RaceStartScreenViewModel start)
    {
        start.CombatPowerWidget.Value.CombatPower.Value.ShowDifficultyWarning.Value = true;
        return start;
    }
}
