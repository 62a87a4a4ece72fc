using Dova.Ads;
using Dova.Analytics;
using Dova.Common;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.Inventory;
using Dova.Persistence;
using Dova.UI.ItemFlow;
using Vell;

namespace Dova.FreeGemsOffer;

/// <summary>The gems of the day: some for nothing, some more for adverts. It is both the saved state and what the store shows.</summary>
public sealed class FreeGemsOfferPresentationModel : ViewModel, ISavable, IGameEntryPointLoadable, IDisposable
{
    readonly FreeGemsOfferConfig config;
    readonly InventoryStorage inventory;
    readonly CancellationTokenSource cooldownUpdateCts = new();
    CancellationTokenSource? activityCts;
    DateTime resetTimestamp;

    public FreeGemsOfferPresentationModel(
        FreeGemsOfferConfig config, InventoryStorage inventory, RewardedAdButtonViewModel.Factory adButtons, ItemViewModelFactory items)
    {
        (this.config, this.inventory) = (config, inventory);
        GemsReward = new(config.RewardAmount);
        MaxAdsCount = new(config.MaxAdsCountBeforeCooldown);
        AvailableAdsCounter = new(config.MaxAdsCountBeforeCooldown);
        RewardedAdButton = new(adButtons.Create(config.AdsPlacement, OnAdvertClosed));
        RewardDropAnimation = new(new ItemFlowAnimationViewModel(items.Create(ItemType.HardCurrency)));
        GetFree = new(IsFree);
    }

    public ObservableVariable<int> GemsReward { get; }

    public ObservableCommand Click { get; } = new();

    public ObservableCommand GetFree { get; }

    /// <summary>Seconds until the next refill.</summary>
    public ObservableVariable<float> CooldownTimer { get; } = new(0);

    public ObservableVariable<int> MaxAdsCount { get; }

    public ObservableVariable<bool> IsFree { get; } = new();

    public ObservableVariable<bool> IsReady { get; } = new(false);

    public ObservableVariable<ItemFlowAnimationViewModel> RewardDropAnimation { get; }

    public ObservableVariable<RewardedAdButtonViewModel> RewardedAdButton { get; }

    public ObservableVariable<int> AvailableAdsCounter { get; }

    public ObservableVariable<int> AvailableFreeCounter { get; } = new(0);

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading()
    {
        // An allowance that has changed since the save counts from today on.
        var allowance = Math.Max(0, config.MaxAdsCountBeforeCooldown);
        AvailableAdsCounter.Value = (int)Math.Clamp((long)AvailableAdsCounter.Value + allowance - MaxAdsCount.Value, 0, allowance);
        MaxAdsCount.Value = allowance;
        GemsReward.Value = config.RewardAmount;
        UpdateState();
        RefillDaily(cooldownUpdateCts.Token).Forget(this);
        return Task.CompletedTask;
    }

    public void Reset()
    {
        AvailableAdsCounter.Value = config.MaxAdsCountBeforeCooldown;
        AvailableFreeCounter.Value = config.MaxFreeCountBeforeCooldown;
        resetTimestamp = config.DailyResetTime.GetNext();
        UpdateState();
    }

    public void Load(SaveData saveData)
    {
        var saved = saveData.FreeGemsOffer;
        AvailableAdsCounter.Value = saved.AdNumber;
        AvailableFreeCounter.Value = Math.Max(0, Math.Min(saved.FreeNumber, config.MaxFreeCountBeforeCooldown));
        MaxAdsCount.Value = saved.MaxAdsCount;
        resetTimestamp = config.DailyResetTime.Restore(saved.ResetTimestamp);
    }

    public void Save(ref SaveData saveData) => saveData.FreeGemsOffer = new()
    {
        AdNumber = AvailableAdsCounter.Value,
        FreeNumber = AvailableFreeCounter.Value,
        MaxAdsCount = MaxAdsCount.Value,
        ResetTimestamp = resetTimestamp,
    };

    public void Dispose()
    {
        activityCts.SafeCancelAndDispose();
        cooldownUpdateCts.SafeCancelAndDispose();
    }

    protected override void OnEnable()
    {
        activityCts = new();
        Click.ExecuteRequested += OnClick;
        GetFree.ExecuteRequested += Claim;
        CalendarWait.EachFrame(() => CooldownTimer.Value = CalendarWait.SecondsUntil(resetTimestamp), activityCts.Token).Forget(this);
    }

    protected override void OnDisable()
    {
        Click.ExecuteRequested -= OnClick;
        GetFree.ExecuteRequested -= Claim;
        activityCts.SafeCancelAndDispose();
        activityCts = null;
    }

    async Task RefillDaily(CancellationToken cancellation)
    {
        while (true)
        {
            await CalendarWait.UntilPast(() => resetTimestamp = config.DailyResetTime.Restore(resetTimestamp), cancellation);
            Reset();
        }
    }

    void OnClick() => GetFree.Execute();

    void Claim() => Collect(AvailableFreeCounter);

    void OnAdvertClosed(bool isRewarded)
    {
        if (isRewarded)
            Collect(AvailableAdsCounter);
    }

    void Collect(ObservableVariable<int> allowance)
    {
        inventory.Add(ItemType.HardCurrency, config.RewardAmount, ContentChangeSource.FreeGemsOffer);
        RewardDropAnimation.Value.Prepare(config.RewardAmount, pullQuantity: true);
        RewardDropAnimation.Value.PlayAsync(activityCts?.Token ?? default).Forget(this);
        allowance.Value--;
        UpdateState();
    }

    void UpdateState()
    {
        IsReady.Value = IsFree.Value = AvailableFreeCounter.Value > 0;
        RewardedAdButton.Value.ShowRewardedVideo.CanExecute.Value = AvailableAdsCounter.Value > 0;
    }
}
