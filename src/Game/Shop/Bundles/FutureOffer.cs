using Dova.Offers;
using Dova.Persistence;
using Dova.Restrictions;

namespace Dova.FutureOffer;

public sealed class FutureOfferConfig : BundleOfferConfig;

public sealed class FutureOfferContent : BundleOfferContent;

public sealed class FutureOfferContentProcessor(FutureOfferDataManager offer) : BundleOfferContentProcessor<FutureOfferContent>(offer);

public sealed class FutureOfferDataManager(FutureOfferConfig config, RestrictionsProcessor restrictions)
    : BundleOfferDataManager<TryShowFutureOfferCommand, ShowFutureOfferScreenCommand>(config, restrictions)
{
    protected override ref BundleOfferSaveData RecordIn(ref SaveData saveData) => ref saveData.FutureOffer;
}

public sealed class TryShowFutureOfferCommand : TryShowBundleOfferCommand<FutureOfferDataManager>;

public sealed class ShowFutureOfferScreenCommand : ShowBundleOfferScreenCommand<FutureOfferScreen, FutureOfferDataManager>;

public sealed class FutureOfferScreen : BundleOfferScreen<FutureOfferScreen, FutureOfferConfig, FutureOfferDataManager>;
