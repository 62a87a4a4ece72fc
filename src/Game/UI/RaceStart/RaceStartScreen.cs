/*
 * Defines the window before a race and registers its template under "UI/RaceStartScreen" before
 * the first scene; its view gives out the model to which the level number is bound.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Inputs;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;
using static Panto.ViewElements;

namespace Dova.UI;

/// <summary>The moment before a race: which one it is, and how it starts.</summary>
public sealed class RaceStartScreen : Window<RaceStartScreenViewModel>, IRidingWindow
{
    static readonly TextStyle LevelStyle = (Letters.Headline with { Size = 104 }).Outlined(7, 7);

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register() => Templates.Register("UI/RaceStartScreen", () => Build());

    /// <summary>
    /// The "1" is the text until the binding writes LevelNumber. Using nameof lets a renamed
    /// property break the build instead of the binding.
    /// </summary>
    static Element Build() => View<RaceStartScreen>(out var model)
    [
        Safe(Metrics.ScreenMargin)
        [
            Row(24, Anchor.TopLeft).Named("Level").At(Anchor.TopLeft)
                [Text("LEVEL", LevelStyle), Text("1", LevelStyle).Shows(model, nameof(RaceStartScreenViewModel.LevelNumber))],
            LobbyTemplate.Prompt().At(Anchor.Bottom, 0, 110)
        ]
    ];
}
