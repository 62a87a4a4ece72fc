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
    : BundleOfferDataManager(config, restrictions), ISavable
{
    public override string Placement => "welcome_pack_offer_screen";

    public override IShowOfferCommand CreateShowCommand(CommandsFactory commands) => commands.Create<ShowWelcomePackOfferScreenCommand>();

    public void Load(SaveData saveData) => State = saveData.WelcomePackOffer;

    public void Save(ref SaveData saveData) => saveData.WelcomePackOffer = State;
}

public sealed class TryShowWelcomePackOfferCommand : TryShowBundleOfferCommand<WelcomePackOfferDataManager>;

public sealed class ShowWelcomePackOfferScreenCommand : ShowBundleOfferScreenCommand<WelcomePackOfferScreen, WelcomePackOfferDataManager>;

public sealed class WelcomePackOfferScreen : BundleOfferScreen
{
    [ViewTemplate]
    static Element Build() => Build<WelcomePackOfferScreen>("offer.welcome-pack", Tones.Mint);

    [ViewSample]
    static BundleOfferScreenViewModel AsItOpens(WelcomePackOfferScreen screen, WelcomePackOfferDataManager offer, IResolver resolver) =>
        screen.Sample(offer, resolver);
}
