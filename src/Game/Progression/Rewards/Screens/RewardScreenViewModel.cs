/*
 * Takes a reward, wraps it for the screen and sees it through to the closing of the window. Both
 * commands lead to ClaimAsync, which calls PlayGrantingAnimation, hides the window and raises
 * RewardClaimed. ClaimReward waits for the returned task, Continue doesn't. The flag
 * isRewardClaimed allows one claim for each reward set.
 */
using Dova.Common;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.GameContent;
using Panto;
using Vell;

namespace Dova.UI.Rewards;

/// <summary>Presents one reward. Granting it is up to whoever opens the screen.</summary>
public class RewardScreenViewModel : ViewModel
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly RewardContentViewModelFactory rewardContentViewModelFactory = null!;

    readonly ObservableVariable<RewardContentViewModel> reward = new();
    /// <summary>
    /// Lives from OnEnable to OnDisable, so a claim needs the view model to be enabled.
    /// </summary>
    CancellationTokenSource? activityCts;
    bool isRewardClaimed;

    /// <summary>The reward in its decorator.</summary>
    public IReadOnlyObservableVariable<RewardContentViewModel> Reward => reward;

    public ObservableCommand ClaimReward { get; } = new();

    public ObservableCommand Continue { get; } = new();

    public ObservableEvent RewardClaimed { get; } = new();

    public ObservableVariable<bool> ShowClaimButton { get; } = new(true);

    public ObservableVariable<bool> ShowContinueButton { get; } = new(true);

    public void SetRewardContent(IGameContent content) => SetReward(rewardContentViewModelFactory.Create(content));

    public void SetReward(RewardContentViewModel? shown)
    {
        // The wrapper's class selects the layout in RewardScreen. A null reward gets the base
        // wrapper with nothing in it, so no card appears.
        reward.Value = shown switch
        {
            VehicleSkinContentViewModel skin => new VehicleSkinContentDecoratorViewModel(skin),
            VehicleContentViewModel vehicle => new VehicleUnlockContentDecoratorViewModel(vehicle),
            _ => new BaseRewardContentDecoratorViewModel(shown),
        };
        reward.Value.PrepareGrantingAnimation();
        isRewardClaimed = false;
    }

    protected override void OnEnable()
    {
        activityCts = new CancellationTokenSource();
        ClaimReward.ExecuteRequested += OnClaimReward;
        Continue.ExecuteRequested += OnContinue;
    }

    protected override void OnDisable()
    {
        ClaimReward.ExecuteRequested -= OnClaimReward;
        Continue.ExecuteRequested -= OnContinue;
        activityCts.SafeCancelAndDispose();
        activityCts = null;
    }

    void OnClaimReward() => ClaimAsync(awaitsAnimation: true).Forget(this);

    void OnContinue()
    {
        // While a claim is still waiting, the flag is already set, so Continue closes the window
        // at once.
        if (isRewardClaimed)
            Hide();
        else
            ClaimAsync(awaitsAnimation: false).Forget(this);
    }

    async Task ClaimAsync(bool awaitsAnimation)
    {
        ShowClaimButton.Value = false;
        if (isRewardClaimed)
            return;
        // Set before the await, so that a second press during the wait can't claim again.
        isRewardClaimed = true;
        var animation = reward.Value?.PlayGrantingAnimation(activityCts!.Token) ?? Task.CompletedTask;
        if (awaitsAnimation)
            await animation;
        else
            animation.Forget(this);
        // Hiding comes first: a listener that opens the next RewardScreen would otherwise have it
        // hidden straight away.
        Hide();
        RewardClaimed.Raise();
    }

    void Hide()
    {
        // Another window may have become current during the wait, and then nothing is hidden.
        if (uiFrame.CurrentWindow is RewardScreen)
            uiFrame.HideWindow<RewardScreen>().Execute();
    }
}
