/*
 * Provides the view models for store cards that remove adverts. The plain one adds nothing to
 * StoreItemViewModel, while the bundle also totals the coins and nitro among its extra rewards.
 */
using Dova.Ads;
using Dova.Analytics;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Store;
using Vell;

namespace Dova.UI;

/// <summary>The card of a game without adverts.</summary>
public class AdsItemViewModel(StoreItemData itemData, RewardedAdButtonViewModel.Factory rewardedAdVMFactory, AnalyticsService analytics)
    : StoreItemViewModel(itemData, rewardedAdVMFactory, analytics);

/// <summary>The same with coins and nitro on top.</summary>
public sealed class BundleAdsItemViewModel(
    StoreItemData itemData, ContentAmountSystem contentAmountSystem, RewardedAdButtonViewModel.Factory adButtons, AnalyticsService analytics)
    : AdsItemViewModel(itemData, adButtons, analytics)
{
    public ObservableVariable<int> SoftAmount { get; } = new(0);

    public ObservableVariable<int> NitroAmount { get; } = new(0);

    public override void Refresh()
    {
        var extras = ItemData.Definition.ExtraRewards;
        SoftAmount.Value = contentAmountSystem.GetTotalAmount(extras, ItemType.SoftCurrency);
        // Nitro is counted among the inventory items alone, whereas coins are totalled over all
        // the extras.
        NitroAmount.Value = contentAmountSystem.GetTotalAmount(extras.OfType<InventoryItemContent>(), ItemType.NitroToken);
    }

    /// <summary>
    /// Both amounts start at 0, so they are worked out whenever the card is enabled.
    /// </summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        Refresh();
    }
}
