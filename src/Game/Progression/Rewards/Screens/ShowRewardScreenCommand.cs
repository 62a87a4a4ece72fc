/*
 * Fills the injected reward view model, opens the reward window with it and waits until that
 * window is no longer visible, telling analytics about each stage. Content and the two button
 * flags must be set before ExecuteAsync, which copies them into the view model at its start.
 */
using Dova.Analytics;
using Dova.Commands;
using Dova.Common.PantoExtensions;
using Dova.Engine.Injection;
using Dova.GameContent;
using Panto;

namespace Dova.UI.Rewards;

/// <summary>Presents a reward, and ends when its screen has gone.</summary>
public sealed class ShowRewardScreenCommand : IAsyncCommand
{
    const string Step = "reward_screen";

    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly RewardScreenViewModel rewardScreenViewModel = null!;

    public IGameContent Content { get; set; } = null!;

    public bool ShowContinueButton { get; set; } = true;

    public bool ShowClaimButton { get; set; }

    public async Task ExecuteAsync()
    {
        rewardScreenViewModel.SetRewardContent(Content);
        rewardScreenViewModel.ShowContinueButton.Value = ShowContinueButton;
        rewardScreenViewModel.ShowClaimButton.Value = ShowClaimButton;
        analytics.RaceTransition.Enter(Step);
        await uiFrame.ShowWindow<RewardScreen>().WithViewModel(rewardScreenViewModel).ExecuteAsync();
        // Reached when the command that shows the window has ended, so the step is entered, marked
        // and left in that order.
        analytics.RaceTransition.Mark(Step, "shown");
        await uiFrame.WaitWhileWindowIsVisibleAsync<RewardScreen>();
        analytics.RaceTransition.Exit(Step);
    }
}
