using Dova.Offers;
using Dova.Persistence;
using Dova.Restrictions;

namespace Dova.StrangeOffer;

public sealed class StrangeOfferConfig : BundleOfferConfig;

public sealed class StrangeOfferContent : BundleOfferContent;

public sealed class StrangeContentProcessor(StrangeOfferDataManager offer) : BundleOfferContentProcessor<StrangeOfferContent>(offer);

public sealed class StrangeOfferDataManager(StrangeOfferConfig config, RestrictionsProcessor restrictions)
    : BundleOfferDataManager<TryShowStrangeOfferCommand, ShowStrangeOfferScreenCommand>(config, restrictions)
{
    protected override ref BundleOfferSaveData RecordIn(ref SaveData saveData) => ref saveData.StrangeOffer;
}

public sealed class TryShowStrangeOfferCommand : TryShowBundleOfferCommand<StrangeOfferDataManager>;

public sealed class ShowStrangeOfferScreenCommand : ShowBundleOfferScreenCommand<StrangeOfferScreen, StrangeOfferDataManager>;

public sealed class StrangeOfferScreen : BundleOfferScreen<StrangeOfferScreen, StrangeOfferConfig, StrangeOfferDataManager>;
