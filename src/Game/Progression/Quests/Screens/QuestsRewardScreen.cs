/*
 * Shows the rewards of a claimed milestone and plays their flight when the player presses on.
 * ShowQuestsRewardScreenCommand builds and fills a view model, opens the window with it and ends
 * once the window is gone. The button runs ContinueCommand, which starts the flights and has the
 * window hidden.
 */
using Dova.Commands;
using Dova.Common;
using Dova.Common.PantoExtensions;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.Engine.Tasks;
using Dova.GameContent;
using Dova.UI;
using Dova.UI.Motion;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.Quests;

/// <summary>What a milestone has paid.</summary>
public sealed class QuestsRewardScreen : Window<QuestsRewardScreenViewModel>, ICountersWindow
{
    public Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Stars;

    [ViewTemplate]
    static Element Build() => View<QuestsRewardScreen, QuestsRewardScreenViewModel>(out var prize).WaitsForItems<QuestsRewardScreen>()
    [
        Limelight.Stage(prize, Color.Rgb(0x0E7F88))
        [
            Limelight.Title("quests.prize"),
            Icon("chest-open", 280).PopsUp(from: 0.3f),
            RewardCards.RewardList(prize, m => m.Rewards, 260).PopsUp(from: 0, delay: 0.2f),
            Button("common.claim", ButtonColors.Primary, 440).Clicks(prize, m => m.ContinueCommand).IsMain().IsWayOut()
        ]
    ];

    /// <summary>
    /// Needs at least two milestones in the data.
    /// </summary>
    [ViewSample]
    static void OfTheSecondMilestone(QuestsRewardScreenViewModel prize, QuestsDataManager data) => prize.SetContent(data.Milestones[1].Config.Reward);
}

/// <summary>Only presents: the rewards are the player's already.</summary>
public sealed class QuestsRewardScreenViewModel : ViewModel
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly RewardContentViewModelFactory rewardContentViewModelFactory = null!;

    /// <summary>
    /// Made anew at each OnEnable, as a cancelled source can't be used again.
    /// </summary>
    CancellationTokenSource? cts;
    /// <summary>
    /// Lets one press through; SetContent clears it for new content.
    /// </summary>
    bool isRewardClaimed;

    public ObservableCollection<RewardContentViewModel> Rewards { get; } = [];
    public ObservableCommand ContinueCommand { get; } = new();

    /// <summary>The screen stays until all has flown.</summary>
    public bool AwaitRewardsAnimation { get; set; }

    public void SetContent(IGameContent[] content)
    {
        Rewards.Set(rewardContentViewModelFactory.CreateAll(content));
        // The command calls SetContent before ShowWindow, so the rewards are prepared by the time
        // the window opens.
        foreach (var reward in Rewards)
            reward.PrepareGrantingAnimation();
        isRewardClaimed = false;
    }

    protected override void OnEnable()
    {
        cts = new CancellationTokenSource();
        ContinueCommand.ExecuteRequested += OnContinue;
    }

    protected override void OnDisable()
    {
        ContinueCommand.ExecuteRequested -= OnContinue;
        cts.SafeCancelAndDispose();
        cts = null;
    }

    /// <summary>
    /// The handler is attached after cts is made and detached before it goes null, hence the "!".
    /// </summary>
    void OnContinue() => ClaimAsync(cts!.Token).Forget(this);

    async Task ClaimAsync(CancellationToken token)
    {
        if (isRewardClaimed)
            return;
        // Set before the first await, so a second press during the flights finds it true and does
        // nothing.
        isRewardClaimed = true;
        // WhenAll starts the flights together: if they take 1 and 2 seconds, an awaited pair keeps
        // the screen for 2. Without the wait, the window is asked to hide at once.
        var flights = Task.WhenAll(Rewards.Select(reward => reward.PlayGrantingAnimation(token)));
        if (AwaitRewardsAnimation)
            await flights;
        else
            flights.Forget(this);
        await uiFrame.HideWindow<QuestsRewardScreen>().ExecuteAsync();
    }
}

public sealed class ShowQuestsRewardScreenCommand : IAsyncCommand
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly IResolver resolver = null!;

    /// <summary>
    /// Stays empty unless WithContent is called, and then there is no reward to show.
    /// </summary>
    IGameContent[] content = [];
    /// <summary>
    /// False unless asked for, and QuestsScreenViewModel leaves it so.
    /// </summary>
    bool awaitRewardsAnimation;

    /// <summary>
    /// Both With methods return the command itself for chaining, and must come before ExecuteAsync,
    /// which reads what they stored.
    /// </summary>
    public ShowQuestsRewardScreenCommand WithContent(IGameContent[] rewards)
    {
        content = rewards;
        return this;
    }

    public ShowQuestsRewardScreenCommand WithAwaitRewardsAnimation(bool isAwaited)
    {
        awaitRewardsAnimation = isAwaited;
        return this;
    }

    public async Task ExecuteAsync()
    {
        var viewModel = new QuestsRewardScreenViewModel { AwaitRewardsAnimation = awaitRewardsAnimation };
        // SetContent uses the injected factory, so Inject has to come first.
        resolver.Inject(viewModel);
        viewModel.SetContent(content);
        await uiFrame.ShowWindow<QuestsRewardScreen>(viewFactory, viewModel).ExecuteAsync();
        await uiFrame.WaitWhileWindowIsVisibleAsync<QuestsRewardScreen>();
    }
}
