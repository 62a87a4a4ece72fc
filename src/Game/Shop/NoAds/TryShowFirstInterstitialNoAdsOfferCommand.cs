using Dova.Ads;
using Dova.Analytics;
using Dova.Common.PantoExtensions;
using Dova.Core;
using Dova.Engine.Injection;
using Dova.Offers;
using Dova.Restrictions;
using Dova.Store;
using Panto;

namespace Dova.NoAdsOffer;

/// <summary>Once in the game's life, before the first interstitial, offers a game without them. Ends when the player has answered.</summary>
public sealed class TryShowFirstInterstitialNoAdsOfferCommand : TryShowOfferCommand
{
    const string Step = "noads_offer";

    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly IAdsService adsService = null!;
    [Inject] readonly GameConfig gameConfig = null!;
    [Inject] readonly NoAdsOfferDataManager offer = null!;
    [Inject] readonly RestrictionsProcessor restrictions = null!;

    public override string Id => offer.Config.Name;

    protected override bool TryTakeTurn()
    {
        if (offer.WasEverShown || adsService.IsNoAdsMode || !restrictions.IsPassed(gameConfig.LevelEndInterstitialRestrictions)
            || !adsService.IsInterstitialReady(AdsPlacement.LevelEnd))
            return false;
        offer.MarkShown();
        return true;
    }

    protected override async Task Show()
    {
        analytics.RaceTransition.Enter(Step);
        analytics.RaceTransition.Mark(Step, "show_requested");
        await Commands.Create<ShowPopupCommand>().WithPurchaseActionType(PurchaseActionType.Force).ExecuteAsync();
        await uiFrame.WaitWhileWindowIsVisibleAsync<FirstInterstitialNoAdsOfferPopup>();
        analytics.RaceTransition.Exit(Step);
    }

    sealed class ShowPopupCommand : ShowOfferScreenCommand<FirstInterstitialNoAdsOfferPopup, NoAdsOfferScreenViewModel>
    {
        protected override void WritePayload(NoAdsOfferScreenViewModel viewModel)
        {
            base.WritePayload(viewModel);
            viewModel.Placement = "first_interstitial_no_ads_offer_screen";
            viewModel.TransitionStep = Step;
        }
    }
}
