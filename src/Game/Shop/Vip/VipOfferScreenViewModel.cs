/*
 * Runs the VIP pop-up: it supplies the offer, quiets the music while the window is open, and
 * closes it on request or after a purchase. The offer is made at the first opening and kept in
 * VipOffer for later ones.
 */
using Dova.Engine.Injection;
using Dova.Music;
using Dova.Offers;
using Dova.Store;
using Panto;
using Vell;

namespace Dova.VipOffer;

public sealed class VipOfferScreenViewModel : OfferScreenViewModel
{
    const string Placement = "vip_offer_screen";
    const float MusicFade = 0.1f;

    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly StoreManager storeManager = null!;
    [Inject] readonly MusicManager musicFilter = null!;
    [Inject] readonly IResolver resolver = null!;

    public ObservableVariable<VipOfferViewModel> VipOffer { get; } = new();

    public ObservableCommand Close { get; } = new();

    protected override void OnEnable()
    {
        // The purchase type and source are set before the offer is published, because its own
        // OnEnable copies them to the items.
        var offer = VipOffer.HasValue ? VipOffer.Value : VipOfferViewModel.Create(resolver);
        (offer.PurchaseActionType, offer.OpenSource) = (PurchaseActionType, Placement);
        VipOffer.Value = offer;
        Close.ExecuteRequested += Hide;
        storeManager.PurchaseFinished += OnPurchaseFinished;
        musicFilter.ToNoSoundsOnMusic(MusicFade);
    }

    protected override void OnDisable()
    {
        Close.ExecuteRequested -= Hide;
        storeManager.PurchaseFinished -= OnPurchaseFinished;
        musicFilter.ToPreviousStateOnMusic(MusicFade);
    }

    void Hide() => uiFrame.HideWindow<VipOfferScreen>().Execute();

    void OnPurchaseFinished(StoreItemDefinition item, bool isSuccess, PurchaseMetadata? metadata)
    {
        // Any successful purchase closes the window, whichever item it was. It goes through Close,
        // so it takes the same path as the button.
        if (isSuccess)
            Close.Execute();
    }
}
