/*
 * Announces new tracks with a row of map cards, a line with their count and a button to go on. The
 * view only binds: SetReward on the view model fills the list and the count, and Continue ends the
 * announcement.
 */
using Dova.Core.Levels;
using Dova.Engine.Interface;
using Dova.UI.Motion;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>The tracks that a reward has added to the challenges.</summary>
public sealed class NewLevelsScreen : Window<NewLevelsScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<NewLevelsScreen, NewLevelsScreenViewModel>(out var pack)
    [
        Limelight.Stage(pack, Limelight.Violet)
        [
            Limelight.Title("unlock.levels-title"),
            Row(Gap.Normal, Anchor.Center).Named("Levels").Lists(pack, m => m.Levels, TrackMap.Card).PopsUp(from: 0.3f, delay: 0.15f),
            Text(pack.Say("unlock.levels-text", m => m.LevelsCount), Letters.Label.Outlined(5, 4)),
            Button("common.continue", ButtonColors.Primary, 440).Clicks(pack, m => m.Continue).IsMain().IsWayOut()
        ]
    ];

    /// <summary>
    /// Goes through SetReward, so the cards are numbered as in the game: four levels get 4, 3, 2,
    /// 1.
    /// </summary>
    [ViewSample]
    static void AllTracks(NewLevelsScreenViewModel pack, LevelsDataManager levels) =>
        pack.SetReward([.. levels.LevelsConfigProvider.Configs.Take(4)]);
}
