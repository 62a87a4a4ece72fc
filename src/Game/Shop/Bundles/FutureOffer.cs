using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.Offers;
using Dova.Persistence;
using Dova.Restrictions;
using Dova.UI;
using Dova.UI.Style;

namespace Dova.FutureOffer;

public sealed class FutureOfferConfig : BundleOfferConfig;

public sealed class FutureOfferContent : BundleOfferContent;

public sealed class FutureOfferContentProcessor(FutureOfferDataManager dataManager)
    : BundleOfferContentProcessor<FutureOfferContent>(dataManager);

public sealed class FutureOfferDataManager(FutureOfferConfig config, RestrictionsProcessor restrictions)
    : BundleOfferDataManager(config, restrictions)
{
    public override string Placement => "future_offer_screen";

    public override OfferLook Look => new("Future offer", "crown", Tones.Blue);

    public override IOfferPresenter CreatePresenter(CommandsFactory commands) => commands.Create<TryShowFutureOfferCommand>();

    public override IShowOfferCommand CreateShowCommand(CommandsFactory commands) => commands.Create<ShowFutureOfferScreenCommand>();

    protected override ref BundleOfferSaveData RecordIn(ref SaveData saveData) => ref saveData.FutureOffer;
}

public sealed class TryShowFutureOfferCommand : TryShowBundleOfferCommand<FutureOfferDataManager>;

public sealed class ShowFutureOfferScreenCommand : ShowBundleOfferScreenCommand<FutureOfferScreen, FutureOfferDataManager>;

public sealed class FutureOfferScreen : BundleOfferScreen
{
    [ViewTemplate]
    static Element Build() => Build<FutureOfferScreen>("offer.future", Tones.Blue);

    [ViewSample]
    static BundleOfferScreenViewModel AsItOpens(FutureOfferScreen screen, FutureOfferDataManager offer, IResolver resolver) =>
        screen.Sample(offer, resolver);
}
