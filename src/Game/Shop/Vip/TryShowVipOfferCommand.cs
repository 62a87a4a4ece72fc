/*
 * Compares the race reward's advert counter with the value noted by UpdateState, and offers VIP if
 * it has grown.
 */
using Dova.Engine.Injection;
using Dova.Offers;
using Dova.RaceReward;
using Dova.Store;

namespace Dova.VipOffer;

/// <summary>Pitches VIP to a player who has just watched an advert for a bigger race reward.</summary>
public sealed class TryShowVipOfferCommand : TryShowOfferCommand
{
    [Inject] readonly VipOfferDataManager offer = null!;
    [Inject] readonly RaceRewardController raceRewardController = null!;

    int lastRewardAdCounter;

    public override string Id => offer.Config.Name;

    public override void UpdateState() => lastRewardAdCounter = raceRewardController.AdCounter.Value;

    protected override bool TryTakeTurn()
    {
        // With 3 noted, a counter of 3 gives no turn and a counter of 4 does.
        if (raceRewardController.AdCounter.Value <= lastRewardAdCounter)
            return false;
        // Must precede IsAvailable, which requires this flag. It is saved, and it also opens the
        // VIP section of the store, even if no pitch follows now.
        offer.IsRewardedAdShown = true;
        return offer.IsAvailable;
    }

    protected override Task Show() =>
        Commands.Create<ShowVipOfferScreenCommand>().WithPurchaseActionType(PurchaseActionType.Force).ExecuteAsync();
}

public sealed class ShowVipOfferScreenCommand : ShowOfferScreenCommand<VipOfferScreen, VipOfferScreenViewModel>;
