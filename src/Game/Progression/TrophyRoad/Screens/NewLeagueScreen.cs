/*
 * Celebrates a new league with its badge, name and rewards, above a ladder of all leagues that
 * shows how far the player has come. The command takes the step that begins the league, fills the
 * view model from that step's league and rewards, and shows the window with Continue as the
 * command that ends it. Ladder and rewards are built anew by each Initialize and don't follow
 * later changes of the rating.
 */
using Dova.Commands;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.Engine.Canvas2D;
using Dova.GameContent;
using Dova.UI;
using Dova.UI.Motion;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.TrophyRoad;

/// <summary>The player has risen into the next league.</summary>
public sealed class NewLeagueScreen : Window<NewLeagueScreenViewModel>, ICountersWindow
{
    public Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Tickets;

    [ViewTemplate]
    static Element Build() => View<NewLeagueScreen, NewLeagueScreenViewModel>(out var rise)
    [
        Limelight.Stage(rise, Limelight.Violet, Gap.Small)
            .Sets(rise.Get(m => m.League.Value.Color), (Rays rays, Color color) => rays.Color = color.WithAlpha(0.7f))
        [
            Limelight.Title("road.new-league"),
            Row(Gap.Wide, Anchor.Center)
            [
                Icon(rise.Get(m => m.League.Value.Icon), 460).PopsUp(from: 0, delay: 0.15f),
                Column(Gap.Wide, Anchor.Left)
                [
                    Column(0, Anchor.Left)
                    [
                        Text(rise.Get(m => m.League.Value.Name), (Letters.Hero with { Size = 140 }).Outlined(9, 9)).PopsUp(from: 2, delay: 0.3f),
                        Text(rise.Say("road.among", m => m.League.Value.PlayersPercentage), Letters.Label.Outlined(5, 4))
                    ],
                    RewardCards.RewardList(rise, m => m.Rewards, 170)
                ]
            ],
            Row(Gap.Small, Anchor.Center, new Edges(48, 14)).Named("Ladder").On(PlateStyle.Glass).Lists(rise, m => m.Ladder, Rung),
            Row(0, Anchor.Center, new Edges(0, 0, 0, Gap.Normal))
                [Button("common.continue", ButtonColors.Primary, 440).Clicks(rise, m => m.Continue).IsMain().IsWayOut()]
        ]
    ];

    /// <summary>
    /// The tint rests on a flag fixed when the rung is built, so lighting another rung means
    /// building the ladder again.
    /// </summary>
    static Element Rung(Model<LeagueRungViewModel> rung) =>
        Icon(rung.Get(m => m.Icon), 110).Tints(rung.Get(m => m.IsReached ? Color.White : new Color(0.22f, 0.25f, 0.42f)));

    /// <summary>
    /// Needs a fourth league whose first step exists; the ladder then lights four rungs.
    /// </summary>
    [ViewSample]
    static void OfGold(NewLeagueScreenViewModel rise, TrophyRoadDataManager road) =>
        rise.Initialize(road.Leagues[3], road.Leagues[3].Steps[0].Config.Rewards);
}

/// <summary>One of all leagues, in the row that shows how far the player has come.</summary>
public sealed class LeagueRungViewModel(Sprite? icon, bool isReached) : ViewModel
{
    public Sprite? Icon => icon;
    public bool IsReached => isReached;
}

public sealed class NewLeagueScreenViewModel : ViewModel
{
    [Inject] readonly RewardContentViewModelFactory rewardFactory = null!;
    [Inject] readonly TrophyRoadDataManager road = null!;

    public ObservableVariable<LeagueConfig> League { get; } = new();
    public ObservableCollection<RewardContentViewModel> Rewards { get; } = [];
    public ObservableCollection<LeagueRungViewModel> Ladder { get; } = [];
    /// <summary>
    /// Carries no action of its own: the button runs it, and the show command passes it on as the
    /// signal to end.
    /// </summary>
    public ObservableCommand Continue { get; } = new();

    public void Initialize(LeagueData leagueData, IGameContent[] rewards)
    {
        League.Value = leagueData.Config;
        // The league is found by reference, so it must be one of road.Leagues; any other gives -1
        // and lights no rung.
        var reached = Array.IndexOf(road.Leagues, leagueData);
        // Goes by place on the road, not by each league's IsReached: at index 2 of five, rungs 0
        // to 2 are lit, and 3 and 4 are dark.
        Ladder.Set([.. road.Leagues.Select((league, index) => new LeagueRungViewModel(league.Config.Icon, index <= reached))]);
        Rewards.Set(rewardFactory.CreateAll(rewards));
    }
}

public sealed class ShowTrophyRoadNewLeagueScreenCommand : IAsyncCommand
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly NewLeagueScreenViewModel viewModel = null!;

    /// <summary>
    /// Null until SetData is called, so that call must come before ExecuteAsync.
    /// </summary>
    TrophyRoadStepData newLeagueRewardStep = null!;

    public IAsyncCommand SetData(TrophyRoadStepData step)
    {
        newLeagueRewardStep = step;
        return this;
    }

    public Task ExecuteAsync()
    {
        // The view model is filled before the window is shown, because the screen's bindings read
        // members of the league's config.
        viewModel.Initialize(newLeagueRewardStep.League, newLeagueRewardStep.Config.Rewards);
        return uiFrame.ShowUntilAsync<NewLeagueScreen>(viewFactory, viewModel, viewModel.Continue);
    }
}
