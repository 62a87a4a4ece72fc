using Dova.Analytics;
using Dova.Common;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Music;
using Dova.Offers;
using Dova.Store;
using Dova.UI;
using Panto;
using Vell;

namespace Dova.NoAdsOffer;

/// <summary>The offer to be rid of adverts, in both its windows.</summary>
public sealed class NoAdsOfferScreenViewModel : OfferScreenViewModel
{
    const float MusicFade = 0.1f;

    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly StoreItemViewModelFactory storeItemViewModelFactory = null!;
    [Inject] readonly StoreManager storeManager = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly NoAdsOfferDataManager offer = null!;
    [Inject] readonly MusicManager musicFilter = null!;

    CancellationTokenSource? activeStateCts;

    public string Placement { get; set; } = "no_ads_offer_screen";

    /// <summary>The step between two races that this window is, if it is one.</summary>
    public string? TransitionStep { get; set; }

    public ObservableCommand CloseCommand { get; } = new();

    public ObservableEvent PurchaseFinishedSuccessfully { get; } = new();

    public ObservableVariable<StoreItemViewModel> StoreItem { get; } = new();

    public ObservableVariable<bool> ShowContinueButton { get; } = new(true);

    protected override void OnEnable()
    {
        activeStateCts = new();
        StoreItem.Value = storeItemViewModelFactory.Create(storeManager.Find(offer.Config.NoAdsOfferItemDef)!, Placement, PurchaseActionType);
        StoreItem.Value.PurchaseSubmitted += Buy;
        storeManager.PurchaseFinished += OnPurchaseFinished;
        CloseCommand.ExecuteRequested += Close;
        OfferToContinue(activeStateCts.Token).Forget(this);
        musicFilter.ToLowPassOnMusic(MusicFade);
        analytics.TrackScreen(Placement);
        Mark("shown", Placement);
    }

    protected override void OnDisable()
    {
        StoreItem.Value.PurchaseSubmitted -= Buy;
        storeManager.PurchaseFinished -= OnPurchaseFinished;
        CloseCommand.ExecuteRequested -= Close;
        activeStateCts.SafeCancelAndDispose();
        musicFilter.ToPreviousStateOnMusic(MusicFade);
    }

    async Task OfferToContinue(CancellationToken cancellation)
    {
        ShowContinueButton.Value = false;
        await Wait.Seconds(offer.Config.OfferContinueDelay, cancellation);
        ShowContinueButton.Value = true;
        Mark("continue_available");
    }

    void Buy(StoreItemData item) => storeManager.SubmitPurchase(item.Id, Placement, PurchaseActionType);

    void OnPurchaseFinished(StoreItemDefinition item, bool isSuccess, PurchaseMetadata? metadata)
    {
        if (!isSuccess)
            return;
        PurchaseFinishedSuccessfully.Raise();
        Close();
    }

    void Close()
    {
        analytics.TrackClick(Placement, "tap_to_close");
        Mark("close_requested");
        if (uiFrame.CurrentWindow is Window<NoAdsOfferScreenViewModel> window && window.ViewModel == this)
            uiFrame.CloseCurrentWindow().Execute();
    }

    void Mark(string action, string? detail = null)
    {
        if (TransitionStep != null)
            analytics.RaceTransition.Mark(TransitionStep, action, detail);
    }
}
