using Dova.Engine;
using Newtonsoft.Json.Linq;

namespace Brimlo;

/// <summary>What the SDK is started with, and what it calls back for as long as it runs.</summary>
public sealed class ZalboConfig
{
    const string LanguageKey = "ZALBO_VANTOR_OVERRIDE_SYSTEM_LANGUAGES";

    /// <summary>The key that the publisher has given to this application.</summary>
    public string appKey = "";
    public bool attributionConfigUpdate;

    /// <summary>A remote configuration has come after the first one.</summary>
    public Action? remoteConfigUpdated;

    /// <summary>What the player has earned in the publisher's catalogue.</summary>
    public Action<int>? zalCatalogueRewarded;

    /// <summary>The kind of advert, and what the native side tells of its earnings.</summary>
    public Action<string, JObject>? adRevenuePaid;

    /// <summary>The kind of advert, and what the native side tells of it.</summary>
    public Action<string, JObject>? adDisplayed;
    public Action? onBannerDisplayStarted;

    /// <summary>With the link, as it came from outside.</summary>
    public Action<string>? onDeepLinkReceived;

    /// <summary>With whether the player is logged in to the publisher's account now.</summary>
    public Action<bool>? onLogInStateChanged;

    /// <summary>With whether the request went out.</summary>
    public Action<bool>? onSupportRequestSubmitted;

    /// <summary>With the amount; never before the SDK's start has ended.</summary>
    public Action<int>? offerwallCashRewarded;
    public Action? offerwallNoAdsRewarded;

    /// <summary>For a game that shows offerwall rewards in a view of its own; nothing calls it yet.</summary>
    public Action? showOfferwallRewardPopup;
    public Action? closeOfferwallRewardPopup;

    /// <summary>Hears of every event on its way to the publisher.</summary>
    public Action<string, JObject>? eventTracked;

    /// <summary>Nothing calls it yet.</summary>
    public Action? showNoAdsOffer;

    /// <summary>Never with an empty token.</summary>
    public Action<string>? notificationTokenReceived;

    /// <summary>Replaces the system's language; the player's stored choice unless set.</summary>
    public ZalboLanguage overrideSystemLanguage = LanguageConverter.FromText(Preferences.GetString(LanguageKey));

    /// <summary>-1 for none.</summary>
    public int overrideAnalyticSegment = -1;
    public bool disableAutoBanner;
    public bool disableAutoBannerTimeouts;
    public bool disableInterstitial;
    public bool customNotificationRequest;

    /// <summary>Where the SDK's own canvases stand among the game's.</summary>
    public int canvasSortingOrder = 10000;
    public string playerId = "";

    /// <summary>Scheme and host of the service that lists the publisher's other games. Nothing is asked while it is empty.</summary>
    public string promoHost = "";

    /// <summary>The address of a game's page in a store, up to the game's id.</summary>
    public string storePage = "";
}

/// <summary>The part of the record that crosses the bridge.</summary>
sealed class ZalboConfigDTO(ZalboConfig config)
{
    public string appKey = config.appKey;
    public bool attributionConfigUpdate = config.attributionConfigUpdate;
    public string overrideSystemLanguage = LanguageConverter.ToCode(config.overrideSystemLanguage);
    public int overrideAnalyticSegment = config.overrideAnalyticSegment;
    public bool disableAutoBanner = config.disableAutoBanner;
    public bool disableAutoBannerTimeouts = config.disableAutoBannerTimeouts;
    public bool disableInterstitial = config.disableInterstitial;
    public bool customNotificationRequest = config.customNotificationRequest;
    public bool disableBanner;
    public bool facebookAutoLoggingEnabled = true;
    public string playerId = config.playerId;
}
