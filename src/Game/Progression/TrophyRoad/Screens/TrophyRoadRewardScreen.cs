/*
 * Presents a paint or avatar that the road has just paid, on a screen with a claim button. The
 * cards of such looks call the command from their granting animation: SetContent keeps the reward,
 * and ExecuteAsync puts it into the view model and shows the window. ClaimReward is the signal
 * that ends it, so the animation lasts as long as that task.
 */
using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.GameContent;
using Dova.UI;
using Dova.UI.Motion;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.TrophyRoad;

/// <summary>A new look that the road has paid.</summary>
public sealed class TrophyRoadRewardScreen : Window<TrophyRoadRewardScreenViewModel>
{
    /// <summary>
    /// The casts need the view model's reward to be a decorator around the real card. The inner
    /// card is what gets drawn, and its type decides whether the avatar text appears.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<TrophyRoadRewardScreen, TrophyRoadRewardScreenViewModel>(out var prize)
    [
        Limelight.Stage(prize, Limelight.Violet)
        [
            Limelight.Title("road.new-look"),
            RewardCards.RewardCard(prize, m => ((BaseRewardContentDecoratorViewModel)m.Reward.Value).Reward.Value, 460).PopsUp(from: 0, delay: 0.15f),
            Text("road.avatar-won", Letters.Label.Outlined(5, 4))
                .When(prize, m => ((BaseRewardContentDecoratorViewModel)m.Reward.Value).Reward.Value is AvatarContentViewModel),
            Button("common.claim", ButtonColors.Primary, 440).Clicks(prize, m => m.ClaimReward).IsMain().IsWayOut()
        ]
    ];

    /// <summary>
    /// Needs a reward on the road's last step, since it takes the first one there.
    /// </summary>
    [ViewSample]
    static void OfTheLastStep(TrophyRoadRewardScreenViewModel prize, TrophyRoadDataManager road) =>
        prize.SetRewardContent(road.Leagues[^1].Steps[^1].Config.Rewards[0]);
}

/// <summary>
/// Adds nothing to its base, but gives the window and the injected field a type of their own.
/// </summary>
public sealed class TrophyRoadRewardScreenViewModel : RewardScreenViewModel;

public sealed class ShowTrophyRoadRewardScreenCommand : IAsyncCommand
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly TrophyRoadRewardScreenViewModel viewModel = null!;

    IGameContent content = null!;

    public IAsyncCommand SetContent(IGameContent reward)
    {
        content = reward;
        return this;
    }

    public Task ExecuteAsync()
    {
        // Must precede the showing, as the screen's bindings read the reward; content is null
        // unless SetContent came first.
        viewModel.SetRewardContent(content);
        return uiFrame.ShowUntilAsync<TrophyRoadRewardScreen>(viewFactory, viewModel, viewModel.ClaimReward);
    }
}
