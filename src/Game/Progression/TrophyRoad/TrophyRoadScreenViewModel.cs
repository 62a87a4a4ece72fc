using Dova.Analytics;
using Dova.Commands;
using Dova.Common;
using Dova.Common.VellExtensions;
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.GameContent;
using Dova.Subscenes;
using Panto;
using Vell;

namespace Dova.TrophyRoad;

/// <summary>The whole road to look at; or, after a race, the way that the player has made on it and what that pays.</summary>
public sealed class TrophyRoadScreenViewModel : ViewModel, IInitializable
{
    /// <summary>Real seconds before the fill moves, before the rewards, and after them.</summary>
    const float Pause = 0.5f, LastPause = 1;

    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly ILevelSceneProvider levelScene = null!;
    [Inject] readonly SceneActivator sceneActivator = null!;
    [Inject] readonly TrophyRoadDataManager road = null!;
    [Inject] readonly TrophyRoadContentViewModelFactory contentFactory = null!;
    [Inject] readonly GameContentGrantingSystem grantingSystem = null!;
    [Inject] readonly CommandsFactory commands = null!;

    readonly Subscriptions subscriptions = new();
    CancellationTokenSource? cts;

    public ObservableVariable<bool> IsInteractable { get; } = new();
    public ObservableCollection<TrophyRoadLeagueViewModel> Leagues { get; } = [];

    /// <summary>What the bar shows.</summary>
    public ObservableVariable<int> Rating { get; } = new();
    public ObservableVariable<int> MaxReachedRating { get; } = new();
    public ObservableVariable<int> MaxRating { get; } = new();
    public ObservableVariable<int> FocusRating { get; } = new();
    public ObservableVariable<int> AnimateToRating { get; } = new();
    public ObservableCommand AnimateToRatingCompleted { get; } = new();

    /// <summary>The player's place is scrolled out of view.</summary>
    public ObservableVariable<bool> ShowFocusButton { get; } = new(false);
    public ObservableVariable<bool> IsFocusPointUpper { get; } = new(false);
    public ObservableVariable<bool> IsProgressAnimationPlaying { get; } = new(false);
    public ObservableVariable<bool> IsRegressAnimationPlaying { get; } = new(false);
    public ObservableCommand Close { get; } = new();
    public ObservableCommand Focus { get; } = new();
    public ObservableCommand<float> FocusVisibilityDistanceChanged { get; } = new();
    public ObservableCommand<object> BottomLeagueChanged { get; } = new();

    /// <summary>The last is the current banner; those before it are fading out.</summary>
    public ObservableCollection<LeagueInfoWidgetViewModel> BottomLeaguesQueue { get; } = [];

    public void Initialize()
    {
        Leagues.AddRange(road.Leagues.Select(league => new TrophyRoadLeagueViewModel(league, contentFactory, commands)));
        MaxRating.Value = road.MaxRating;
    }

    public async Task PlayProgressAnimation()
    {
        var token = cts!.Token;
        var (from, to) = (road.LastSeenRating, road.Rating.Value);
        Rating.Value = from;
        (IsProgressAnimationPlaying.Value, IsRegressAnimationPlaying.Value) = (from < to, to < from);
        road.LastSeenRating = to;
        await Wait.Seconds(Pause, TimeKind.Unscaled, token);
        var filled = AnimateToRatingCompleted.WaitForExecuteAsync(token);
        FocusRating.SetValueForceNotification(to);
        AnimateToRating.SetValueForceNotification(to);
        await filled;
        IsProgressAnimationPlaying.Value = IsRegressAnimationPlaying.Value = false;
        await Wait.Seconds(Pause, TimeKind.Unscaled, token);
        foreach (var card in GrantPendingSteps())
        {
            await card.PlayGrantingAnimation(token);
            token.ThrowIfCancellationRequested();
        }
        await Wait.Seconds(LastPause, TimeKind.Unscaled, token);
    }

    protected override void OnEnable()
    {
        sceneActivator.SetSceneActive(levelScene.Scene, false);
        subscriptions.On(Close, () => uiFrame.HideWindow<TrophyRoadScreen>().Execute());
        subscriptions.On(Focus, () => FocusRating.SetValueForceNotification(Rating.Value));
        subscriptions.On(BottomLeagueChanged, ShowBanner);
        subscriptions.On(FocusVisibilityDistanceChanged, distance => (ShowFocusButton.Value, IsFocusPointUpper.Value) = (distance != 0, distance > 0));
        // A presentation opens where it will set out from.
        Rating.Value = IsInteractable.Value ? road.Rating.Value : road.LastSeenRating;
        MaxReachedRating.Value = road.MaxReachedRating.Value;
        IsProgressAnimationPlaying.Value = IsRegressAnimationPlaying.Value = false;
        cts = new CancellationTokenSource();
    }

    protected override void OnDisable()
    {
        FocusRating.Clear();
        AnimateToRating.Clear();
        BottomLeaguesQueue.Clear();
        sceneActivator.SetSceneActive(levelScene.Scene, true);
        subscriptions.Release();
        cts.SafeCancelAndDispose();
        cts = null;
    }

    /// <summary>All in one frame, so that no save finds a step paid and not marked.</summary>
    List<BaseTrophyRoadStepViewModel> GrantPendingSteps()
    {
        List<BaseTrophyRoadStepViewModel> cards = [.. road.GetPendingRewardSteps().Select(step => Leagues[step.League.Index].Steps[step.LeagueThroughIndex])];
        foreach (var card in cards)
        {
            grantingSystem.Process(card.Data.Config.Rewards, ContentChangeSource.TrophyRoad);
            card.PrepareGrantingAnimation();
            card.Data.IsRewardCollected.Value = true;
        }
        road.CommitCollectedRewardsRating(road.Rating.Value);
        return cards;
    }

    void ShowBanner(object shown)
    {
        var last = BottomLeaguesQueue.LastOrDefault();
        if (shown is not TrophyRoadLeagueViewModel league || league.Data == last?.Data)
            return;
        var banner = new LeagueInfoWidgetViewModel(league.Data, commands);
        BottomLeaguesQueue.Add(banner);
        if (last == null)
            return;
        RemoveWhenHiddenAsync(last, cts!.Token).Forget(this);
        var isHigher = last.Data.Index < league.Data.Index;
        (isHigher ? banner.PlayFadeInDownAnimation : banner.PlayFadeInUpAnimation).Raise();
        (isHigher ? last.PlayFadeOutDownAnimation : last.PlayFadeOutUpAnimation).Raise();
    }

    async Task RemoveWhenHiddenAsync(LeagueInfoWidgetViewModel banner, CancellationToken token)
    {
        await banner.HiddenCommand.WaitForExecuteAsync(token);
        await Wait.NextFrame(token);
        BottomLeaguesQueue.Remove(banner);
    }
}
