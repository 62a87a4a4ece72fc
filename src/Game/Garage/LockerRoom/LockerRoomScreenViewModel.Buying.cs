using Dova.Ads;
using Dova.Commands;
using Dova.Customization;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Offers;
using Dova.Store;
using Vell;

namespace Dova.UI;

// How the item that is being tried on can be had.
public sealed partial class LockerRoomScreenViewModel
{
    [Inject] readonly StoreManager storeManager = null!;
    [Inject] readonly InventoryStorage inventory = null!;
    [Inject] readonly BundleOfferDataProbeSystem offers = null!;
    [Inject] readonly RewardedAdButtonViewModel.Factory rewardedAdVMFactory = null!;

    IAsyncCommand? showBundleCommand;

    public event Action<WardrobeItemType>? SuccessfullyPurchased;

    public ObservableVariable<LockerRoomStoreItemViewModel?> SelectedStoreItemData { get; } = new();
    public ObservableVariable<bool> IsBuyButtonGroupVisible { get; } = new(false);
    public ObservableVariable<bool> IsSelectedItemAffordable { get; } = new(true);
    public ObservableVariable<bool> IsAvailableInBundle { get; } = new(false);

    /// <summary>It can be had neither here nor in a bundle.</summary>
    public ObservableVariable<bool> IsBuyHintVisible { get; } = new(false);

    public ObservableCommand ShowBundleCommand { get; } = new();

    /// <param name="item">One that isn't owned, or none.</param>
    void ShowOffer(WardrobeItemData? item)
    {
        IsAvailableInBundle.Value = item != null && !offers.IsExpiredOfferWardrobeItem(item.Config)
            && offers.TryGetShowBundleCommandForWardrobeItem(item.Config, out showBundleCommand);
        var sold = item == null ? null : affordables.FindOnSale(item);
        SelectedStoreItemData.Value?.Dispose();
        SelectedStoreItemData.Value = sold == null ? null : CreateBuyButtons(sold);
        IsBuyButtonGroupVisible.Value = sold != null;
        IsSelectedItemAffordable.Value = sold != null && (WardrobeAffordableManager.PriceOf(sold) is not { } price || inventory.Has(price));
        IsBuyHintVisible.Value = item != null && sold == null && !IsAvailableInBundle.Value;
    }

    LockerRoomStoreItemViewModel CreateBuyButtons(StoreItemData sold)
    {
        var buttons = new LockerRoomStoreItemViewModel(sold, rewardedAdVMFactory, analytics, inventory);
        buttons.PurchaseSubmitted += (item, currency) => storeManager.SubmitPurchase(item, currency, Placement, PurchaseActionType.User);
        return buttons;
    }

    /// <summary>What was bought is put on, not what is tried on by now: an advert or the till takes its time.</summary>
    void OnPurchaseFinished(StoreItemDefinition definition, bool isSuccess, PurchaseMetadata? metadata)
    {
        if (!isSuccess)
            return;
        if (definition.MainReward is WardrobeItemContent content)
        {
            Equip(content.Config);
            SuccessfullyPurchased?.Invoke(content.Config.Type);
        }
        else if (definition.MainReward is BundleOfferContent)
            ShowBundleWornAsync().Forget(this);
    }

    /// <summary>The bundle's own screen dresses the rider, in the same frame.</summary>
    async Task ShowBundleWornAsync()
    {
        await Wait.EndOfUpdate();
        ShowEquipped();
        SuccessfullyPurchased?.Invoke(WardrobeItemType.Top);
    }
}
