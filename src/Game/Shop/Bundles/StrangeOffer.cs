using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.Offers;
using Dova.Persistence;
using Dova.Restrictions;
using Dova.UI;
using Dova.UI.Style;

namespace Dova.StrangeOffer;

public sealed class StrangeOfferConfig : BundleOfferConfig;

public sealed class StrangeOfferContent : BundleOfferContent;

public sealed class StrangeContentProcessor(StrangeOfferDataManager dataManager)
    : BundleOfferContentProcessor<StrangeOfferContent>(dataManager);

public sealed class StrangeOfferDataManager(StrangeOfferConfig config, RestrictionsProcessor restrictions)
    : BundleOfferDataManager(config, restrictions), ISavable
{
    public override string Placement => "strange_offer_screen";

    public override IShowOfferCommand CreateShowCommand(CommandsFactory commands) => commands.Create<ShowStrangeOfferScreenCommand>();

    public void Load(SaveData saveData) => State = saveData.StrangeOffer;

    public void Save(ref SaveData saveData) => saveData.StrangeOffer = State;
}

public sealed class TryShowStrangeOfferCommand : TryShowBundleOfferCommand<StrangeOfferDataManager>;

public sealed class ShowStrangeOfferScreenCommand : ShowBundleOfferScreenCommand<StrangeOfferScreen, StrangeOfferDataManager>;

public sealed class StrangeOfferScreen : BundleOfferScreen
{
    [ViewTemplate]
    static Element Build() => Build<StrangeOfferScreen>("offer.strange", Tones.Pink);

    [ViewSample]
    static BundleOfferScreenViewModel AsItOpens(StrangeOfferScreen screen, StrangeOfferDataManager offer, IResolver resolver) =>
        screen.Sample(offer, resolver);
}
