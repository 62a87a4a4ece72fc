using Dova.Analytics;
using Dova.Camera;
using Dova.Challenge;
using Dova.ChestOffer.Commands;
using Dova.CombatPower;
using Dova.Commands;
using Dova.Common;
using Dova.Common.VellExtensions;
using Dova.Core.Commands;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.GameContent;
using Dova.NoAdsOffer;
using Dova.PlayerProfile;
using Dova.Prewarm;
using Dova.RaceReward;
using Dova.TrophyRoad;
using Dova.Tutorial;
using Dova.UI;
using Dova.UI.Commands;
using Dova.UnlockRoadmap;
using Panto;

namespace Dova.Core.Levels;

/// <summary>Leads the player from the finish line to the next level. A step that fails is logged and left behind.</summary>
public sealed class RaceFinishSystem : ICarFinishTrackSubsystem, IRaceFinishSubSystem, IDisposable
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly LevelConfig levelConfig = null!;
    [Inject] readonly LevelsDataManager levels = null!;
    [Inject] readonly RaceFinishView finishView = null!;
    [Inject] readonly CombatPowerDataManager combatPowerDataManager = null!;
    [Inject] readonly FinishScreenViewModel finishScreenViewModel = null!;
    [Inject] readonly IRaceRewardProvider raceRewardProvider = null!;
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly CameraRig cameraRig = null!;
    [Inject] readonly GameConfig gameConfig = null!;
    [Inject] readonly ChallengeSystem challengeSystem = null!;
    [Inject] readonly ContentAmountSystem contentAmountSystem = null!;
    [Inject] readonly TrophyRoadDataManager trophyRoad = null!;
    [Inject] readonly RatingDeltaProvider ratingDeltas = null!;
    [Inject] readonly FinishPrewarm finishPrewarm = null!;
    [Inject] readonly RateUsController rateUsController = null!;

    readonly CancellationTokenSource lifetimeCts = new();

    RaceTransitionTracker Transition => analytics.RaceTransition;

    public void OnCarFinish(CarRaceData carRaceData) => finishScreenViewModel.UpdateResult(carRaceData);

    public void OnRaceFinished(CarRaceData[] carRaceDatas) => RunFinishFlowAsync(carRaceDatas, lifetimeCts.Token).Forget(this);

    public void Dispose() => lifetimeCts.SafeCancelAndDispose();

    async Task RunFinishFlowAsync(CarRaceData[] raceData, CancellationToken token)
    {
        Func<Task>[] steps =
        [
            () => CountRace(raceData),
            () => PlayCutsceneAsync(raceData, token),
            RunTutorial,
            Run<TryPromptProfileNameChangeCommand>,
            () => ShowFinishScreenAsync(token),
            Run<ShowTrophyRoadScreenProgressAnimationCommand>,
            Run<TryShowUnlockRoadmapCommand>,
            Run<ShowChestOfferCommand>,
            () => commands.Create<ShowGarageScreenCommand>().WithContinueButton(true).ExecuteAsync(),
            AskOrAdvertiseAsync,
        ];
        foreach (var step in steps)
        {
            try
            {
                await step();
            }
            catch (Exception e) when (!token.IsCancellationRequested)
            {
                Log.Exception(e, this);
            }
            token.ThrowIfCancellationRequested();
        }
        commands.Create<LoadNextLevelCommand>().Execute();
    }

    Task Run<T>() where T : IAsyncCommand, new() => commands.Create<T>().ExecuteAsync();

    Task CountRace(CarRaceData[] raceData)
    {
        var isChallenge = challengeSystem.IsActive;
        if (!isChallenge)
            levels.CompletedCount.Value++;
        uiFrame.HideAllWindows().Forget(this);
        if (Array.Find(raceData, car => car.CarIdentityData.IsPlayer) is { PlaceIndex: var placeIndex })
        {
            if (!isChallenge)
            {
                Transition.Begin(levels.CompletedCount.Value, levelConfig.Id, placeIndex + 1);
                trophyRoad.AddRating(ratingDeltas.GetRatingDelta(placeIndex));
            }
            finishScreenViewModel.UpdatePlace(placeIndex, isChallenge);
            finishScreenViewModel.UpdateRewards(contentAmountSystem.AddUp(
                [.. raceRewardProvider.GetReward(placeIndex)?.Rewards ?? [], .. challengeSystem.GetRewards(placeIndex)]));
        }
        finishPrewarm.RunAsync().Forget(this);
        return Task.CompletedTask;
    }

    async Task PlayCutsceneAsync(CarRaceData[] raceData, CancellationToken token)
    {
        // To count the race was enough for one frame.
        await Wait.NextFrame(token);
        finishScreenViewModel.UpdateResults(raceData);
        finishView.InitializeOnFinish(raceData);
        finishView.OnFinishCrossed();
        Transition.Enter("finish_delay");
        await Wait.Seconds(gameConfig.FinishFlowDelay, token);
        Transition.Exit("finish_delay");
        Transition.Enter("finish_cutscene");
        await finishView.PlayFinishCutscene(token);
        Transition.Exit("finish_cutscene");
        cameraRig.ForceDisableSpeedEffects();
    }

    Task RunTutorial()
    {
        commands.Create<RunTutorialCommand>().Execute();
        return Task.CompletedTask;
    }

    async Task ShowFinishScreenAsync(CancellationToken token)
    {
        Transition.Enter(FinishScreenViewModel.Placement);
        // Before the screen comes: a reward may be taken while it is still on its way.
        var closed = finishScreenViewModel.Close.WaitForExecuteAsync(token);
        await uiFrame.ShowWindow<FinishScreen>().WithViewModel(finishScreenViewModel).ExecuteAsync();
        await closed;
        Transition.Mark(FinishScreenViewModel.Placement, "close_requested");
        await uiFrame.HideWindow<FinishScreen>().ExecuteAsync();
        Transition.Exit(FinishScreenViewModel.Placement);
    }

    async Task AskOrAdvertiseAsync()
    {
        combatPowerDataManager.UpdateCombatPowerReq();
        var isMultiplied = finishScreenViewModel.IsRewardMultiplierUsed.Value;
        if (rateUsController.TryShowRateUsPopup() || isMultiplied)
        {
            Transition.Mark("interstitial", "skipped", isMultiplied ? "reward_multiplier_used" : "rate_us");
            return;
        }
        await Run<TryShowFirstInterstitialNoAdsOfferCommand>();
        commands.Create<TryShowLevelEndInterstitialCommand>().Execute();
    }
}
