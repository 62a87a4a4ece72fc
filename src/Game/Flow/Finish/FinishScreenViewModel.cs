using Dova.Ads;
using Dova.Analytics;
using Dova.CombatPower;
using Dova.Commands;
using Dova.Common;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Localization;
using Dova.RaceReward;
using Dova.Restrictions;
using Dova.UI.Commands;
using Dova.UI.Rewards;
using Vell;

namespace Dova.UI;

/// <summary>How the race ended, and its reward: the player takes it once, plain or multiplied.</summary>
public sealed class FinishScreenViewModel : ViewModel, IInitializable, IDisposable
{
    public const string Placement = "finish_screen";
    const int Podium = 3;

    [Inject] readonly RaceRewardController raceRewardController = null!;
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly IAdsService adsService = null!;
    [Inject] readonly RestrictionsProcessor restrictions = null!;
    [Inject] readonly InventoryStorage inventoryStorage = null!;
    [Inject] readonly RewardedAdButtonViewModel.Factory rewardedAdFactory = null!;
    [Inject] readonly RewardContentViewModelFactory rewardFactory = null!;
    [Inject] readonly GameContentGrantingSystem grantingSystem = null!;
    [Inject] readonly CombatPowerViewModelFactory combatPowerFactory = null!;
    [Inject] readonly WidgetConfigProvider widgetConfigProvider = null!;
    [Inject] readonly ContentAmountSystem contentAmountSystem = null!;
    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly LevelsDataManager levels = null!;

    readonly Subscriptions subscriptions = new();
    IGameContent[] baseRewards = [];
    IGameContent[] adRewards = [];
    CancellationTokenSource? activeStateCts;

    public ObservableVariable<LocalizedString> Headline { get; } = new();

    public ObservableVariable<LocalizedString> Summary { get; } = new();

    public ObservableVariable<bool> IsOnPodium { get; } = new(false);

    public ObservableVariable<FinishScreenLeaderboardViewModel> Leaderboard { get; } = new();

    public ObservableVariable<RewardMultiplierViewModel> RewardMultiplier { get; } = new();

    public ObservableVariable<bool> ShowRewardMultiplier { get; } = new();

    public ObservableCollection<RewardContentViewModel> Rewards { get; } = [];

    /// <summary>The rewards times the sector under the needle.</summary>
    public ObservableCollection<RewardContentViewModel> AdRewards { get; } = [];

    public ObservableVariable<bool> IsRewardCollected { get; } = new(false);

    public ObservableVariable<bool> IsRewardMultiplierUsed { get; } = new(false);

    /// <summary>The multiplier is offered for an advert or for gems.</summary>
    public ObservableVariable<bool> IsRewardMultiplierAdButtonActive { get; } = new(false);

    public ObservableVariable<bool> ShowFreeMultiplierButton { get; } = new();

    public ObservableVariable<bool> ShowContinueButton { get; } = new(true);

    /// <summary>Today's adverts aren't used up.</summary>
    public ObservableVariable<bool> IsAdAvailable { get; } = new(false);

    public ObservableVariable<RewardedAdButtonViewModel> RewardedAdButton { get; } = new();

    public ObservableVariable<bool> RestrictDailyAdsCount { get; } = new();

    /// <summary>Which of today's adverts the next would be.</summary>
    public ObservableVariable<int> AdNumber { get; } = new(0);

    public ObservableVariable<int> MaxAdsCount { get; } = new(0);

    public ObservableVariable<int> MultiplierHardCurrencyPrice { get; } = new(0);

    public ObservableCommand MultiplyRewardWithHardCurrency { get; } = new();

    public ObservableCommand MultiplyRewardFree { get; } = new();

    public ObservableCommand Continue { get; } = new();

    /// <summary>Executed when a reward has been taken.</summary>
    public ObservableCommand Close { get; } = new();

    RaceRewardConfig Config => raceRewardController.Config;

    public void Initialize()
    {
        RewardedAdButton.Value = rewardedAdFactory.Create(Config.AdsPlacement, HandleRewardedShown);
        RewardMultiplier.Value = new RewardMultiplierViewModel(Config.RewardMultipliers, Config.MultiplierSpeed);
        Leaderboard.Value = widgetConfigProvider.IsDynamicFinishLeaderboard
            ? new FinishScreenDynamicLeaderboardViewModel(combatPowerFactory)
            : new FinishScreenLeaderboardViewModel(combatPowerFactory);
        MaxAdsCount.Value = Config.DailyMaxAdsCount;
    }

    /// <summary>Who leaves the results for another level, as the developers' panel can, has been paid too.</summary>
    public void Dispose()
    {
        if (IsRewardCollected.Value || App.HasQuit)
            return;
        inventoryStorage.Owe(this);
        grantingSystem.Process(baseRewards, ContentChangeSource.LevelReward);
    }

    /// <summary>The race is counted already: who closes the game on its results has what it pays.</summary>
    public void UpdateRewards(IEnumerable<IGameContent> contents)
    {
        baseRewards = adRewards = [.. contents];
        inventoryStorage.Owe(this, contentAmountSystem.ItemsOf(baseRewards));
        Show(Rewards, baseRewards);
        Show(AdRewards, adRewards);
    }

    /// <param name="isChallenge">A challenge has no number.</param>
    public void UpdatePlace(int placeIndex, bool isChallenge)
    {
        IsOnPodium.Value = placeIndex < Podium;
        Headline.Value = placeIndex == 0 ? "finish.victory" : IsOnPodium.Value ? "finish.podium" : "finish.finished";
        Summary.Value = new LocalizedString(isChallenge ? "finish.place-in-challenge" : "finish.place-in-level",
            placeIndex + 1, levels.CurrentLevelNumber.Value);
    }

    public void UpdateResults(CarRaceData[] raceData) => Leaderboard.Value.UpdateResults(raceData);

    public void UpdateResult(CarRaceData carRaceData) => Leaderboard.Value.UpdateResult(carRaceData);

    protected override void OnEnable()
    {
        activeStateCts = new CancellationTokenSource();
        ChooseOffer();
        MultiplierHardCurrencyPrice.Value = Config.MultiplierHardCurrencyPrice;
        AdNumber.Value = raceRewardController.AdCounter.Value + 1;
        RestrictDailyAdsCount.Value = Config.RestrictDailyAdsCount;
        IsAdAvailable.Value = raceRewardController.IsAdAvailable.Value;

        subscriptions.On(Continue, OnContinue);
        subscriptions.On(RewardMultiplier.Value.Multiplier, Multiply);
        subscriptions.On(MultiplyRewardWithHardCurrency, OnMultiplyWithHardCurrency);
        subscriptions.On(MultiplyRewardFree, OnMultiplyFree);
        RewardedAdButton.Value.RewardedVideoRequested.Raised += StopNeedle;

        analytics.TrackScreen(Placement);
        Mark("shown", ShowFreeMultiplierButton.Value ? "free_multiplier" : "regular");
        if (!ShowFreeMultiplierButton.Value)
            ShowContinueButtonAsync(activeStateCts.Token).Forget(this);
    }

    protected override void OnDisable()
    {
        subscriptions.Release();
        RewardedAdButton.Value.RewardedVideoRequested.Raised -= StopNeedle;
        activeStateCts.SafeCancelAndDispose();
        activeStateCts = null;
    }

    void ChooseOffer()
    {
        var isFree = Config.IsFreeRewardMultiplierActive && levels.CompletedCount.Value < Config.FreeMultiplierAdLevel;
        var isOffered = Config.IsFreeRewardMultiplierActive
            || Config.IsRewardMultiplierPlacementActive && restrictions.IsPassed(Config.MultiplierPlacementRestrictions);
        ShowFreeMultiplierButton.Value = isFree;
        ShowRewardMultiplier.Value = isOffered;
        IsRewardMultiplierAdButtonActive.Value = isOffered && !isFree;
        ShowContinueButton.Value = false;
    }

    async Task ShowContinueButtonAsync(CancellationToken token)
    {
        if (ShowRewardMultiplier.Value && !adsService.IsNoAdsMode && Config.MultiplierContinueDelay > 0)
            await Wait.Seconds(Config.MultiplierContinueDelay, token);
        ShowContinueButton.Value = true;
        Mark("continue_available");
    }

    void Multiply(float multiplier)
    {
        adRewards = Array.ConvertAll(baseRewards, content => content is BaseInventoryItemContent item
            ? new InventoryItemContent(item.Type, (int)MathF.Round(contentAmountSystem.AmountOf(item) * multiplier))
            : content);
        Show(AdRewards, adRewards);
    }

    /// <summary>Replaces in place: the needle changes the amounts several times a second, and their views can stay.</summary>
    void Show(ObservableCollection<RewardContentViewModel> shown, IGameContent[] contents)
    {
        RewardContentViewModel[] models = [.. rewardFactory.CreateAll(contents)];
        if (models.Length != shown.Count)
            shown.Clear();
        for (var i = 0; i < models.Length; i++)
            if (i < shown.Count)
                shown[i] = models[i];
            else
                shown.Add(models[i]);
    }

    void OnContinue()
    {
        Mark("continue_clicked");
        if (IsRewardCollected.Value)
            return;
        Collect(baseRewards, Rewards, ContentChangeSource.LevelReward);
        ShowRewardMultiplier.Value = false;
        analytics.TrackClick(Placement, "tap_to_close");
    }

    void OnMultiplyFree()
    {
        if (IsRewardCollected.Value)
            return;
        Mark("multiplier_clicked", "free");
        CollectMultipliedReward();
    }

    void OnMultiplyWithHardCurrency()
    {
        if (IsRewardCollected.Value)
            return;
        Mark("multiplier_clicked", "hard_currency");
        if (inventoryStorage.TrySpend(ItemType.HardCurrency, MultiplierHardCurrencyPrice.Value, null))
            CollectMultipliedReward();
        else
            commands.Create<OpenHardCurrencyStoreCommand>().Execute();
    }

    void HandleRewardedShown(bool isRewarded)
    {
        if (!isRewarded || IsRewardCollected.Value)
            return;
        raceRewardController.AdCounter.Value++;
        CollectMultipliedReward();
    }

    void StopNeedle() => RewardMultiplier.Value.PlayAnimation.Value = false;

    void CollectMultipliedReward()
    {
        IsRewardMultiplierUsed.Value = true;
        IsRewardMultiplierAdButtonActive.Value = false;
        analytics.TrackEvent(new RewardMultiplierUseAnalyticsEvent(RewardMultiplier.Value.Multiplier.Value));
        Collect(adRewards, AdRewards, ContentChangeSource.RaceRewardMultiplier);
    }

    void Collect(IGameContent[] contents, IEnumerable<RewardContentViewModel> shown, string source)
    {
        // First of all: whatever fails below, no later press grants again or costs a token.
        IsRewardCollected.Value = true;
        RewardedAdButton.Value.ShowRewardedVideo.CanExecute.Value = false;
        StopNeedle();
        inventoryStorage.Owe(this);
        try
        {
            grantingSystem.Process(contents, source);
            foreach (var reward in shown)
            {
                reward.PrepareGrantingAnimation();
                reward.PlayGrantingAnimation(activeStateCts?.Token ?? default).Forget(this);
            }
        }
        finally
        {
            Close.Execute();
        }
    }

    void Mark(string action, string? detail = null) => analytics.RaceTransition.Mark(Placement, action, detail);
}
