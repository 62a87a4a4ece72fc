using Dova.Ads;
using Dova.Commands;
using Dova.Engine;
using Dova.Offers;
using Dova.Persistence;
using Dova.Restrictions;
using Dova.Store;
using Dova.UI.Style;

namespace Dova.NoAdsOffer;

[NeedsItsFile]
public sealed class NoAdsOffersConfig : Asset
{
    [Authored] StoreItemDefinition noAdsOfferItemDef = null!;

    public IRestriction[] NoAdsOfferRestrictions = [];

    /// <summary>Interstitials between two times that it shows itself.</summary>
    public int InterstitialsViewsCooldown;

    /// <summary>Seconds before its continue button comes.</summary>
    public float OfferContinueDelay = 2;

    public StoreItemDefinition NoAdsOfferItemDef => noAdsOfferItemDef;
}

/// <summary>When the offer to be rid of adverts showed itself, after a race or before one.</summary>
public sealed class NoAdsOfferDataManager(NoAdsOffersConfig config, RestrictionsProcessor restrictions, AdsDataManager adsDataManager)
    : IOffer, ISavable
{
    public NoAdsOffersConfig Config => config;

    /// <summary>The count of interstitials from which it may show itself again.</summary>
    public int InterstitialsViewsCooldownEnd { get; set; }

    /// <summary>The earliest date while it never did.</summary>
    public DateTime FirstShowTimestamp { get; set; }

    public OfferLook Look => new("No-ads offer", "no-adverts", Tones.Gold, "store.no-ads");

    public bool IsAvailable => restrictions.IsPassed(config.NoAdsOfferRestrictions);

    public bool WasEverShown => FirstShowTimestamp != DateTime.MinValue;

    public bool IsCoolingDown => WasEverShown && adsDataManager.InterstitialsViewsCounter < InterstitialsViewsCooldownEnd;

    public IOfferPresenter CreatePresenter(CommandsFactory commands) => commands.Create<TryShowNoAdsOfferCommand>();

    public IShowOfferCommand CreateShowCommand(CommandsFactory commands) => commands.Create<ShowNoAdsOfferScreenCommand>();

    public void MarkShown()
    {
        if (!WasEverShown)
            FirstShowTimestamp = Time.LocalNow;
        InterstitialsViewsCooldownEnd = adsDataManager.InterstitialsViewsCounter + config.InterstitialsViewsCooldown;
    }

    public void Load(SaveData saveData)
    {
        InterstitialsViewsCooldownEnd = Math.Clamp(saveData.NoAdsOffer.InterstitialsViewCooldown, 0, AdsDataManager.MaxCount);
        FirstShowTimestamp = saveData.NoAdsOffer.FirstTimestamp;
    }

    public void Save(ref SaveData saveData) =>
        saveData.NoAdsOffer = new() { InterstitialsViewCooldown = InterstitialsViewsCooldownEnd, FirstTimestamp = FirstShowTimestamp };
}
