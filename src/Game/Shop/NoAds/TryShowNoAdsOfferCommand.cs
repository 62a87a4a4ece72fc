using Dova.Common.PantoExtensions;
using Dova.Engine.Injection;
using Dova.Offers;
using Dova.Store;
using Panto;

namespace Dova.NoAdsOffer;

/// <summary>Ends only when the player has closed the offer.</summary>
public sealed class TryShowNoAdsOfferCommand : TryShowOfferCommand
{
    [Inject] readonly NoAdsOfferDataManager offer = null!;

    public override string Id => offer.Config.Name;

    protected override bool TryTakeTurn()
    {
        if (!offer.IsAvailable || offer.IsCoolingDown)
            return false;
        offer.MarkShown();
        return true;
    }

    protected override Task Show() =>
        Commands.Create<ShowNoAdsOfferScreenCommand>().WithPurchaseActionType(PurchaseActionType.Force).ExecuteAsync();
}

public sealed class ShowNoAdsOfferScreenCommand : ShowOfferScreenCommand<NoAdsOfferScreen, NoAdsOfferScreenViewModel>
{
    [Inject] readonly UIFrame uiFrame = null!;

    public override Task ExecuteAsync()
    {
        Execute();
        return uiFrame.WaitWhileWindowIsVisibleAsync<NoAdsOfferScreen>();
    }
}
