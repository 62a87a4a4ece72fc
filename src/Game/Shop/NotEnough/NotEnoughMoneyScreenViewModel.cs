using Dova.Ads;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Inventory;
using Dova.UI.ItemFlow;
using Vell;

namespace Dova.UI;

/// <summary>May also offer coins for an advert.</summary>
public sealed class NotEnoughMoneyScreenViewModel() : NotEnoughScreenViewModel(StoreScreenCategory.SoftCurrency, "not_enough_money_screen")
{
    [Inject] readonly InventoryStorage inventory = null!;
    [Inject] readonly AdsDataManager adsDataManager = null!;

    public ObservableVariable<RewardedAdButtonViewModel> RewardedAdButton { get; } = new();

    public ObservableVariable<ItemFlowAnimationViewModel> RewardDropAnimation { get; } = new();

    public ObservableVariable<bool> IsAdPlacementAvailable { get; } = new();

    public ObservableVariable<int> AdReward { get; } = new(0);

    public Action? OnRewardedShown { get; set; }

    /// <summary>Where the advert's money is said to come from.</summary>
    public string? AdContentChangeSource { get; set; }

    /// <summary>With so many coins the player has no more need of the pop-up.</summary>
    public int RequiredAmount { get; set; }

    [Inject]
    void Initialize(RewardedAdButtonViewModel.Factory adButtons, ItemViewModelFactory items)
    {
        RewardedAdButton.Value = adButtons.Create(AdsPlacement.NoMoney, OnAdvertClosed);
        RewardDropAnimation.Value = new ItemFlowAnimationViewModel(items.Create(ItemType.SoftCurrency));
    }

    void OnAdvertClosed(bool isRewarded)
    {
        if (!isRewarded)
            return;
        inventory.Add(ItemType.SoftCurrency, AdReward.Value, AdContentChangeSource);
        RewardDropAnimation.Value.Prepare(AdReward.Value, pullQuantity: true);
        RewardDropAnimation.Value.PlayAsync(CancellationToken.None).Forget(this);
        adsDataManager.IncreaseCooldownCounter();
        IsAdPlacementAvailable.Value = adsDataManager.GetCooldownCounterData().Counter < adsDataManager.Config.DefaultAdCounterRestriction;
        OnRewardedShown?.Invoke();
        if (IsEnabled && inventory.Has(ItemType.SoftCurrency, RequiredAmount))
            Close();
    }
}
