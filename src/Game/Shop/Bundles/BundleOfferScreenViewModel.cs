using Dova.CharacterMeta;
using Dova.Common;
using Dova.Common.TimeSpanExtensions;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.GameContent;
using Dova.Store;
using Dova.UI;
using Dova.UI.Rewards;
using Dova.Vehicles;
using Panto;
using Vell;

namespace Dova.Offers;

/// <summary>The window of a bundle. The store grants the goods; here they are put on, and flown to their counters.</summary>
public sealed class BundleOfferScreenViewModel : OfferScreenViewModel
{
    [Inject] readonly RewardContentViewModelFactory rewardContentViewModelFactory = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly StoreManager storeManager = null!;
    [Inject] readonly StoreItemViewModelFactory storeItemViewModelFactory = null!;
    [Inject] readonly VehiclesDataManager vehiclesDataManager = null!;
    [Inject] readonly VehiclesSkinsDataManager vehiclesSkinsDataManager = null!;
    [Inject] readonly CharacterDataManager characterDataManager = null!;
    [Inject] readonly WardrobeService wardrobeService = null!;

    CancellationTokenSource activityCts = new();
    bool isPurchaseProcessing;

    public BundleOfferDataManager Offer { get; set; } = null!;

    /// <summary>What the player can wear or ride.</summary>
    public ObservableCollection<RewardContentViewModel> MainReward { get; } = [];

    /// <summary>The currencies that come with it.</summary>
    public ObservableCollection<RewardContentViewModel> AdditionalReward { get; } = [];

    public ObservableVariable<StoreItemViewModel> StoreItem { get; } = new();

    /// <summary>Seconds left.</summary>
    public ObservableVariable<float> Timer { get; } = new(0);

    /// <summary>How many times its price it is worth, as a whole number.</summary>
    public ObservableVariable<float> ValueMultiplier { get; } = new(1);

    public ObservableVariable<bool> IsClaimed { get; } = new(false);

    public ObservableEvent RewardClaimed { get; } = new();

    public ObservableVariable<SceneObject?> PreviewTemplate { get; } = new();

    public ObservableVariable<IViewModel?> PreviewViewModel { get; } = new();

    public ObservableCommand CloseCommand { get; } = new();

    StoreItemDefinition Item => Offer.Config.OfferItemDef;

    /// <summary>What is given away has no worth in times its price: 1, which isn't shown.</summary>
    public static float ValueOf(int discount) => discount < 100 ? MathF.Round(1 / (discount / -100f + 1)) : 1;

    protected override void OnEnable()
    {
        activityCts = new();
        IsClaimed.Value = isPurchaseProcessing = false;
        if (!StoreItem.HasValue)
            ListGoods();
        StoreItem.Value = storeItemViewModelFactory.Create(storeManager.Find(Item)!, Offer.Config.Placement, PurchaseActionType);
        Offer.ActivateOfferTimer();
        var preview = Offer.Config.Preview.Load();
        PreviewViewModel.Value = CreatePreviewViewModel(preview);
        PreviewTemplate.Value = preview;
        CloseCommand.ExecuteRequested += Close;
        storeManager.PurchaseFinished += OnPurchaseFinished;
        storeManager.PurchaseDeferred += OnPurchaseDeferred;
        StoreItem.Value.PurchaseSubmitted += Buy;
        CalendarWait.EachFrame(() => Timer.Value = CalendarWait.SecondsUntil(Offer.ExpireTimestamp), activityCts.Token).Forget(this);
    }

    protected override void OnDisable()
    {
        activityCts.SafeCancelAndDispose();
        CloseCommand.ExecuteRequested -= Close;
        storeManager.PurchaseFinished -= OnPurchaseFinished;
        storeManager.PurchaseDeferred -= OnPurchaseDeferred;
        StoreItem.Value.PurchaseSubmitted -= Buy;
    }

    void ListGoods()
    {
        // The marker is nothing that the player gets, so it has no card.
        foreach (var reward in Item.Rewards.Where(reward => reward is not BundleOfferContent))
            if (rewardContentViewModelFactory.Create(reward) is { } card)
                (reward is InventoryItemContent && reward != Item.MainReward ? AdditionalReward : MainReward).Add(card);
        ValueMultiplier.Value = ValueOf(Item.Discount);
    }

    /// <summary>A vehicle, or the bundle's clothes on the player's own rider.</summary>
    IViewModel CreatePreviewViewModel(SceneObject? preview)
    {
        if (preview?.GetComponent<ViewModelComponent>()?.ExpectedType != typeof(FittingViewModel)
            || Item.Rewards.OfType<WardrobeItemContent>().FirstOrDefault() is not { } clothes)
            return new VehiclePreviewViewModel { PlayAnimations = { Value = true } };
        var rider = new CharacterViewModel();
        wardrobeService.ResetWardrobePreviewToPreviousEquipped(rider);
        // A suite that he wears would put its own pieces back on.
        rider.Suite.Value = characterDataManager.Config.EmptySuite;
        wardrobeService.ApplyWardrobeItemToCharacter(rider, clothes.Config, isLocked: true);
        return new FittingViewModel(rider);
    }

    void Close()
    {
        if (uiFrame.CurrentWindow is Window<BundleOfferScreenViewModel> window && window.ViewModel == this)
            uiFrame.CloseCurrentWindow().Execute();
    }

    void Buy(StoreItemData item)
    {
        if (isPurchaseProcessing)
            return;
        isPurchaseProcessing = true;
        // Some refusals come without an event.
        if (!storeManager.SubmitPurchase(item.Id, Offer.Config.Placement, PurchaseActionType))
            isPurchaseProcessing = false;
    }

    void OnPurchaseDeferred(StoreItemDefinition item) => isPurchaseProcessing = false;

    void OnPurchaseFinished(StoreItemDefinition item, bool isSuccess, PurchaseMetadata? metadata)
    {
        if (item != Item)
            return;
        if (isSuccess)
            Claim(activityCts.Token).Forget(this);
        else
            isPurchaseProcessing = false;
    }

    async Task Claim(CancellationToken cancellation)
    {
        foreach (var reward in Item.Rewards)
            Equip(reward);
        Offer.IsPurchased = true;
        IsClaimed.Value = true;
        RewardClaimed.Raise();
        RewardContentViewModel[] cards = [.. MainReward, .. AdditionalReward];
        foreach (var card in cards)
            card.PrepareGrantingAnimation();
        await Task.WhenAll([.. cards.Select(card => card.PlayGrantingAnimation(cancellation))]);
        if (!cancellation.IsCancellationRequested)
            Close();
    }

    void Equip(IGameContent reward)
    {
        if (reward is VehicleSkinContent { Skin: var skin } && vehiclesSkinsDataManager.Skins.TryGetValue(skin.Id, out var owned))
            vehiclesDataManager.Data[skin.Vehicle.VehicleType].Skin.Value = owned;
        if (reward is WardrobeItemContent clothes)
            wardrobeService.Equip(clothes.Config);
    }
}
