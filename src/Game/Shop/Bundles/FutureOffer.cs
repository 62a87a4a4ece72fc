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
    : BundleOfferDataManager(config, restrictions), ISavable
{
    public override string Placement => "future_offer_screen";

    public override IShowOfferCommand CreateShowCommand(CommandsFactory commands) => commands.Create<ShowFutureOfferScreenCommand>();

    public void Load(SaveData saveData) => State = saveData.FutureOffer;

    public void Save(ref SaveData saveData) => saveData.FutureOffer = State;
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
