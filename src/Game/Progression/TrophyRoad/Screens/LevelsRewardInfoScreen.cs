/*
 * Shows the tracks of a challenge pack in a pop-up, with their number in the text below. A click
 * on the pack's card passes it to Initialize, and WritePayload hands it to Show, which fills what
 * the screen reads. Initialize must come before the command runs, since pack is null until then.
 */
using Dova.Challenge;
using Dova.Commands;
using Dova.Core.Levels;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Commands;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.TrophyRoad;

/// <summary>What a pack of tracks is.</summary>
public sealed class LevelsRewardInfoScreen : Window<LevelsRewardInfoScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<LevelsRewardInfoScreen, LevelsRewardInfoScreenViewModel>(out var pack)
    [
        PopUp(pack, "challenge.pack", m => m.Close, width: 1600)
        [
            Row(Gap.Normal, Anchor.Center, new Edges(0, Gap.Normal)).Named("Levels").Lists(pack, m => m.Levels, TrackMap.Card),
            Paragraph(pack.Say("challenge.pack-text", m => m.LevelsCount), Anchor.Top)
        ]
    ];

    /// <summary>
    /// Takes the first four configs, so at least four must exist.
    /// </summary>
    [ViewSample]
    static void OfTheFirstLevels(LevelsRewardInfoScreenViewModel pack, LevelsDataManager levels) =>
        pack.Show(new(new() { Levels = levels.LevelsConfigProvider.Configs[..4] }));
}

public sealed class LevelsRewardInfoScreenViewModel : RewardInfoScreenViewModel<LevelsRewardInfoScreen>
{
    public ObservableVariable<int> LevelsCount { get; } = new();

    public ObservableCollection<NewLevelItemViewModel> Levels { get; } = [];

    /// <summary>
    /// The sample and the command both fill the view model here, so a new value for the screen
    /// needs setting in this one place.
    /// </summary>
    public void Show(ChallengeLevelsContentViewModel pack)
    {
        (Icon.Value, Name.Value, LevelsCount.Value) = (pack.Icon.Value, pack.SettingName, pack.LevelsCount);
        // The second argument counts down: in a pack of four, places 0 to 3 get 3, 2, 1 and 0.
        Levels.Set([.. pack.Levels.Select((level, place) => new NewLevelItemViewModel(level, pack.LevelsCount - 1 - place))]);
    }
}

public sealed class OpenLevelsRewardInfoScreen : OpenScreenCommand<LevelsRewardInfoScreen, LevelsRewardInfoScreenViewModel>
{
    ChallengeLevelsContentViewModel pack = null!;

    public ICommand Initialize(ChallengeLevelsContentViewModel card)
    {
        pack = card;
        return this;
    }

    protected override void WritePayload(LevelsRewardInfoScreenViewModel viewModel) => viewModel.Show(pack);
}
