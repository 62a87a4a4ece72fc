using Dova.Challenge;
using Dova.Commands;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Commands;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.TrophyRoad;

/// <summary>What a pack of tracks is.</summary>
public sealed class LevelsRewardInfoScreen : Window<LevelsRewardInfoScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<LevelsRewardInfoScreen, LevelsRewardInfoScreenViewModel>(out var pack)
    [
        PopUp(pack, "challenge.pack", m => m.Close, width: 820)
        [
            Panel(PlateStyle.Card(Tones.Mint)).Wants(460, 320)[Icon(pack.Get(m => m.Icon), 280).At(Anchor.Center)],
            Text(pack.Get(m => m.Name), Letters.Title),
            Paragraph(pack.Say("challenge.pack-text", m => m.LevelsCount), Anchor.Top)
        ]
    ];

    [ViewSample]
    static void OfTheFirstLevels(LevelsRewardInfoScreenViewModel pack, ChallengeSystem challenges) =>
        pack.Show(new(new() { Levels = challenges.Config.DefaultAvailableLevels }));
}

public sealed class LevelsRewardInfoScreenViewModel : RewardInfoScreenViewModel<LevelsRewardInfoScreen>
{
    public ObservableVariable<int> LevelsCount { get; } = new();

    public void Show(ChallengeLevelsContentViewModel pack) =>
        (Icon.Value, Name.Value, LevelsCount.Value) = (pack.Icon.Value, pack.SettingName, pack.LevelsCount);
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
