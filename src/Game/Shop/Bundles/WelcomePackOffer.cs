using Dova.Offers;
using Dova.Persistence;
using Dova.Restrictions;
using Dova.UI;

namespace Dova.WelcomePackOffer;

public sealed class WelcomePackOfferConfig : BundleOfferConfig;

public sealed class WelcomePackOfferContent : BundleOfferContent;

public sealed class WelcomePackOfferContentProcessor(WelcomePackOfferDataManager offer) : BundleOfferContentProcessor<WelcomePackOfferContent>(offer);

public sealed class WelcomePackOfferDataManager(WelcomePackOfferConfig config, RestrictionsProcessor restrictions)
    : BundleOfferDataManager<TryShowWelcomePackOfferCommand, ShowWelcomePackOfferScreenCommand>(config, restrictions)
{
    protected override ref BundleOfferSaveData RecordIn(ref SaveData saveData) => ref saveData.WelcomePackOffer;
}

public sealed class TryShowWelcomePackOfferCommand : TryShowBundleOfferCommand<WelcomePackOfferDataManager>;

public sealed class ShowWelcomePackOfferScreenCommand : ShowBundleOfferScreenCommand<WelcomePackOfferScreen, WelcomePackOfferDataManager>;

public sealed class WelcomePackOfferScreen : BundleOfferScreen<WelcomePackOfferScreen, WelcomePackOfferConfig, WelcomePackOfferDataManager>
{
    public override Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Tickets;
}
