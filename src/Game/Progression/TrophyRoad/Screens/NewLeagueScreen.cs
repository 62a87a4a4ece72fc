using Dova.Commands;
using Dova.Common.VellExtensions;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.GameContent;
using Dova.UI;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.TrophyRoad;

/// <summary>The player has risen into the next league.</summary>
public sealed class NewLeagueScreen : Window<NewLeagueScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<NewLeagueScreen, NewLeagueScreenViewModel>(out var rise)
    [
        PopUp(rise, "road.new-league", width: 1060)
        [
            Row(Gap.Wide, Anchor.Center)[LeagueInfoScreen.Crest(rise.Get(m => m.League)), RewardCards.RewardList(rise, m => m.Rewards)],
            Paragraph(rise.Say("road.among", m => m.League.Value.PlayersPercentage), Anchor.Top),
            Button("common.continue", ButtonColors.Primary, 440).Clicks(rise, m => m.Continue).IsMain().IsWayOut()
        ]
    ];

    [ViewSample]
    static void OfGold(NewLeagueScreenViewModel rise, TrophyRoadDataManager road) =>
        rise.Initialize(road.Leagues[3], road.Leagues[3].Steps[0].Config.Rewards);
}

public sealed class NewLeagueScreenViewModel : ViewModel
{
    [Inject] readonly RewardContentViewModelFactory rewardFactory = null!;

    public ObservableVariable<LeagueConfig> League { get; } = new();
    public ObservableCollection<RewardContentViewModel> Rewards { get; } = [];
    public ObservableCommand Continue { get; } = new();

    public void Initialize(LeagueData leagueData, IGameContent[] rewards)
    {
        League.Value = leagueData.Config;
        Rewards.Set(rewardFactory.CreateAll(rewards));
    }
}

public sealed class ShowTrophyRoadNewLeagueScreenCommand : IAsyncCommand
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly NewLeagueScreenViewModel viewModel = null!;

    TrophyRoadStepData newLeagueRewardStep = null!;

    public IAsyncCommand SetData(TrophyRoadStepData step)
    {
        newLeagueRewardStep = step;
        return this;
    }

    public Task ExecuteAsync()
    {
        viewModel.Initialize(newLeagueRewardStep.League, newLeagueRewardStep.Config.Rewards);
        return uiFrame.ShowUntilAsync<NewLeagueScreen>(viewFactory, viewModel, viewModel.Continue);
    }
}
