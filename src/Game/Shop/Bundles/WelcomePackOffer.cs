using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.Offers;
using Dova.Persistence;
using Dova.Restrictions;
using Dova.UI;
using Dova.UI.Style;

namespace Dova.WelcomePackOffer;

public sealed class WelcomePackOfferConfig : BundleOfferConfig;

public sealed class WelcomePackOfferContent : BundleOfferContent;

public sealed class WelcomePackOfferContentProcessor(WelcomePackOfferDataManager dataManager)
    : BundleOfferContentProcessor<WelcomePackOfferContent>(dataManager);

public sealed class WelcomePackOfferDataManager(WelcomePackOfferConfig config, RestrictionsProcessor restrictions)
    : BundleOfferDataManager(config, restrictions)
{
    public override string Placement => "welcome_pack_offer_screen";

    public override OfferLook Look => new("Welcome pack", "gift", Tones.Mint);

    public override IOfferPresenter CreatePresenter(CommandsFactory commands) => commands.Create<TryShowWelcomePackOfferCommand>();

    public override IShowOfferCommand CreateShowCommand(CommandsFactory commands) => commands.Create<ShowWelcomePackOfferScreenCommand>();

    protected override ref BundleOfferSaveData RecordIn(ref SaveData saveData) => ref saveData.WelcomePackOffer;
}

public sealed class TryShowWelcomePackOfferCommand : TryShowBundleOfferCommand<WelcomePackOfferDataManager>;

public sealed class ShowWelcomePackOfferScreenCommand : ShowBundleOfferScreenCommand<WelcomePackOfferScreen, WelcomePackOfferDataManager>;

public sealed class WelcomePackOfferScreen : BundleOfferScreen
{
    public override Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Tickets;

    [ViewTemplate]
    static Element Build() => Build<WelcomePackOfferScreen>("offer.welcome-pack", Tones.Mint);

    [ViewSample]
    static BundleOfferScreenViewModel AsItOpens(WelcomePackOfferScreen screen, WelcomePackOfferDataManager offer, IResolver resolver) =>
        screen.Sample(offer, resolver);
}
