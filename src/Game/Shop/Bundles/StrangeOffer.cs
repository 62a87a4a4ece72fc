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
    : BundleOfferDataManager(config, restrictions)
{
    public override string Placement => "strange_offer_screen";

    public override OfferLook Look => new("Strange offer", "helmet", Tones.Pink);

    public override IOfferPresenter CreatePresenter(CommandsFactory commands) => commands.Create<TryShowStrangeOfferCommand>();

    public override IShowOfferCommand CreateShowCommand(CommandsFactory commands) => commands.Create<ShowStrangeOfferScreenCommand>();

    protected override ref BundleOfferSaveData RecordIn(ref SaveData saveData) => ref saveData.StrangeOffer;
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
