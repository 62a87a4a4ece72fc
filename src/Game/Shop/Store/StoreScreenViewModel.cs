/*
 * Decides what the store sells during one opening and carries the purchases through. OnEnable
 * makes a card for each store item whose restrictions pass, sorts the cards into sections by main
 * reward, and sets the flags by which the view shows or hides a section. A press on a card goes
 * through Buy to the store manager, whose PurchaseFinished event comes back to OnPurchaseFinished
 * to refresh the card and, for a one-time item, to start the withdrawal. OnDisable takes the
 * handlers off again and forgets the source and the focus, so both are to be set anew for each
 * opening.
 */
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.FreeGemsOffer;
using Dova.GameContent;
using Dova.Inventory;
using Dova.Music;
using Dova.Restrictions;
using Dova.Store;
using Dova.VipOffer;
using Panto;
using Vell;
using Vell.Utils;

namespace Dova.UI;

public enum StoreScreenCategory : byte { None, SoftCurrency, HardCurrency, Tickets, StarsCurrency }

/// <summary>The store, in both its windows. Its sections are filled anew at each opening.</summary>
[Path("Store")]
public sealed class StoreScreenViewModel : ViewModel, IInitializable
{
    const float MusicFade = 0.1f;

    /// <summary>Seconds for which a card that can be bought only once stays after its purchase.</summary>
    const float WithdrawDelay = 0.1f;

    [Inject] readonly StoreManager storeManager = null!;
    [Inject] readonly RestrictionsProcessor restrictions = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly MusicManager musicFilter = null!;
    [Inject] readonly ContentAmountSystem contentAmountSystem = null!;
    [Inject] readonly StoreItemViewModelFactory cardFactory = null!;
    [Inject] readonly FreeGemsOfferPresentationModel freeGemsOffer = null!;
    [Inject] readonly VipOfferDataManager vipOffer = null!;
    [Inject] readonly IResolver resolver = null!;

    /// <summary>
    /// Holds each card made in this opening, also one that has no section or has been withdrawn
    /// from it, so that purchases can be matched and handlers removed.
    /// </summary>
    readonly List<StoreItemViewModel> storeItemsCache = [];
    VipOfferViewModel? vipOfferViewModel;

    /// <summary>What has led the player here.</summary>
    public string? OpenSource { get; set; }

    /// <summary>
    /// Read both when the cards are made and when one is bought. An OpenSource of null or "" gives
    /// "store_screen".
    /// </summary>
    public string DynamicPlacement => string.IsNullOrEmpty(OpenSource) ? "store_screen" : OpenSource;

    public ObservableCollection<StoreItemViewModel> SoftItems { get; } = [];

    public ObservableCollection<StoreItemViewModel> AdsItems { get; } = [];

    public ObservableCollection<StoreItemViewModel> HardItems { get; } = [];

    public ObservableCollection<StoreItemViewModel> StarsItems { get; } = [];

    /// <summary>The section to bring into sight.</summary>
    public ObservableVariable<StoreScreenCategory> FocusItem { get; } = new();

    public ObservableVariable<bool> HasOffers { get; } = new(false);

    public ObservableVariable<bool> HasSoftItems { get; } = new(false);

    public ObservableVariable<bool> HasAdsItems { get; } = new(false);

    public ObservableVariable<bool> HasHardItems { get; } = new(false);

    public ObservableVariable<bool> HasStarsItems { get; } = new(false);

    public ObservableVariable<bool> IsShowBackButton { get; } = new(false);

    public ObservableVariable<FreeGemsOfferPresentationModel> FreeGemsOffer { get; } = new();

    public ObservableVariable<VipOfferViewModel> VipOffer { get; } = new();

    public ObservableCommand Back { get; } = new();

    /// <summary>
    /// The array is new at each call, but the collections in it are the lasting ones that the view
    /// is bound to.
    /// </summary>
    ObservableCollection<StoreItemViewModel>[] Sections => [SoftItems, AdsItems, HardItems, StarsItems];

    public void Initialize() => FreeGemsOffer.Value = freeGemsOffer;

    protected override void OnEnable()
    {
        // Comes before UpdateTitles, which takes HasOffers from whether VipOffer has a value.
        OfferVip();
        foreach (var section in Sections)
            section.Clear();
        foreach (var item in storeManager.StoreItemsData.Where(IsOffered))
        {
            var card = cardFactory.Create(item, DynamicPlacement, PurchaseActionType.User);
            card.PurchaseSubmitted += Buy;
            card.Refresh();
            storeItemsCache.Add(card);
            // A card without a section is still cached above, but the view has no list to show it
            // in.
            SectionOf(item)?.Add(card);
        }
        Back.ExecuteRequested += GoBack;
        storeManager.PurchaseFinished += OnPurchaseFinished;
        UpdateTitles();
        musicFilter.ToLowPassOnMusic(MusicFade);
    }

    protected override void OnDisable()
    {
        Back.ExecuteRequested -= GoBack;
        storeManager.PurchaseFinished -= OnPurchaseFinished;
        // The factory can hand the same card out again, and a handler left on it would submit the
        // next purchase twice.
        foreach (var card in storeItemsCache)
            card.PurchaseSubmitted -= Buy;
        storeItemsCache.Clear();
        FocusItem.Clear();
        OpenSource = null;
        musicFilter.ToDefaultOnMusic(MusicFade);
    }

    bool IsOffered(StoreItemData item) => restrictions.IsPassed(item.Definition.Restrictions);

    /// <summary>
    /// Only the main reward counts: an item with hard currency as its main reward and something
    /// else besides goes to HardItems. The star, hard and soft cases differ by ItemType alone; null
    /// means that the item gets no place on the shelf.
    /// </summary>
    ObservableCollection<StoreItemViewModel>? SectionOf(StoreItemData item) => item.Definition.MainReward switch
    {
        BaseInventoryItemContent { Type: ItemType.StarCurrency } => StarsItems,
        BaseInventoryItemContent { Type: ItemType.HardCurrency } => HardItems,
        BaseInventoryItemContent { Type: ItemType.SoftCurrency } => SoftItems,
        NoAdsPurchaseReward => AdsItems,
        _ => null,
    };

    /// <summary>
    /// Unlike the manager's IsAvailable, this doesn't ask whether VIP is active, so a player who
    /// has it still sees the card, with its countdown, and can buy more time. The view model is
    /// made at the first need and kept for later openings, while its source is renewed each time.
    /// </summary>
    void OfferVip()
    {
        if (!vipOffer.IsRewardedAdShown || !vipOffer.IsAllowed)
        {
            VipOffer.Clear();
            return;
        }
        vipOfferViewModel ??= VipOfferViewModel.Create(resolver);
        (vipOfferViewModel.PurchaseActionType, vipOfferViewModel.OpenSource) = (PurchaseActionType.User, DynamicPlacement);
        VipOffer.Value = vipOfferViewModel;
    }

    void UpdateTitles()
    {
        HasOffers.Value = VipOffer.HasValue;
        HasSoftItems.Value = SoftItems.Count > 0;
        HasAdsItems.Value = AdsItems.Count > 0;
        HasHardItems.Value = HardItems.Count > 0;
        HasStarsItems.Value = StarsItems.Count > 0;
    }

    void GoBack() => uiFrame.CloseCurrentWindow().Execute();

    void Buy(StoreItemData item) => storeManager.SubmitPurchase(item.Id, DynamicPlacement, PurchaseActionType.User);

    void OnPurchaseFinished(StoreItemDefinition definition, bool isSuccess, PurchaseMetadata? metadata)
    {
        // A failed purchase, or one of an item that has no card in this opening, changes nothing
        // here.
        if (!isSuccess || storeItemsCache.Find(card => card.ItemData.Definition == definition) is not { } bought)
            return;
        if (bought is InventoryStoreItemViewModel { RewardDropAnimation.Value: var drop })
        {
            drop.Prepare(contentAmountSystem.AmountOf(definition.MainReward), pullQuantity: true);
            drop.PlayAsync(CancellationToken.None).Forget(this);
        }
        if (definition.ConsumeType == StoreConsumeType.NonConsumable)
        {
            // The card stays in sight until the withdrawal, so it is locked at once against a
            // second press.
            bought.IsInteractable.Value = false;
            WithdrawCards().Forget(this);
        }
        bought.PurchaseFinishedSuccessfully.Raise();
        bought.Refresh();
    }

    /// <summary>The cards themselves stay sound: the factory hands them out again if their items come back.</summary>
    async Task WithdrawCards()
    {
        // Unscaled, so that the wait also ends while game time stands still.
        await Wait.Seconds(WithdrawDelay, TimeKind.Unscaled);
        // Goes through all the sections, not just the bought card, since one purchase may change
        // what other items' restrictions say. ToArray is needed because Remove alters the
        // collection that is being walked.
        foreach (var section in Sections)
            foreach (var card in section.Where(card => !IsOffered(card.ItemData)).ToArray())
            {
                section.Remove(card);
                card.PurchaseSubmitted -= Buy;
            }
        // A section that has lost its last card loses its title too: with AdsItems down from 1 to
        // 0, HasAdsItems turns false.
        UpdateTitles();
    }
}
