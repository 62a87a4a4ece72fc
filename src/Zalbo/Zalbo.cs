using Brimlo.Internal;

namespace Brimlo;

/// <summary>The one way from the game to its publisher: adverts, analytics, remote configuration. Main thread only.</summary>
public static class Zalbo
{
    /// <summary>Starts the SDK, once; it comes up by itself.</summary>
    public static void init(ZalboConfig config) => ZBManager.Instance.Initialize(config);

    /// <summary>True when the start has ended, which it may never do.</summary>
    public static bool isInitialized => ZBManager.Instance.IsInitialized;

    /// <summary>From 0 to 1.</summary>
    public static float initializedProgress => ZBManager.Instance.InitializedProgress;

    public static EInitState GetInitState => ZBManager.Instance.GetInitState;

    /// <summary>The remote configuration as it stands now. Sections that nobody sent are null.</summary>
    public static ZalboGameConfig gameConfig => ZBManager.Instance.GameConfig;

    /// <summary>Whether the player has paid for a game without adverts.</summary>
    public static bool isPremium => ZBManager.Instance.IsPremium;

    public static void enablePremium() => ZBBridgeManager.Call("enablePremium");

    public static void disablePremium() => ZBBridgeManager.Call("disablePremium");

    /// <summary>Dropped before the SDK is initialised.</summary>
    public static void showBanner()
    {
        if (isInitialized && !DebugService.BannerDisabled)
            ZBBridgeManager.Call("showBanner");
    }

    /// <summary>Dropped before the SDK is initialised.</summary>
    public static void hideBanner()
    {
        if (isInitialized)
            ZBBridgeManager.Call("hideBanner");
    }

    /// <summary>How high the banner is, in pixels.</summary>
    public static float GetBackgroundBannerSize() => ZBBridgeManager.Call<int>("getBackgroundBannerSize");

    /// <summary>Asked anew only twice a second.</summary>
    public static bool isInterstitialAvailable(string place, int countdown) =>
        ZBManager.Instance.Ads.IsInterstitialAvailable(place, countdown);

    /// <summary>Asked anew only twice a second.</summary>
    public static bool isRewardedAvailable(string place) => ZBManager.Instance.Ads.IsRewardedAvailable(place);

    /// <summary>False when there is nothing to show; the callback is then never called.</summary>
    public static bool showInterstitial(string place, Action? onClose) => ZBManager.Instance.Ads.ShowInterstitial(place, onClose);

    /// <summary>The callback hears whether the player has earned the reward, also when nothing could be shown.</summary>
    public static void showRewarded(string place, Action<bool>? onClose) => ZBManager.Instance.Ads.ShowRewarded(place, onClose);

    /// <summary>Gives whether it was shown.</summary>
    public static bool showRateAppPopup() => ZBBridgeManager.Call<bool>("showRateAppPopup");

    /// <summary>Whether it was ever shown.</summary>
    public static bool IsRateAppPopupShown() => ZBBridgeManager.Call<bool>("getRateAppStatus");

    /// <summary>Also begins the sampling of the level's frames, if the publisher has asked for it.</summary>
    public static void trackLevelStarted(string tag, int level, long score, string extra1)
    {
        ZBManager.Instance.Sampling?.StartLevel(level);
        ZBBridgeManager.Call("trackLevelStarted", level, score, 0, extra1, "", tag, null);
    }

    /// <summary>Also ends the sampling of the level's frames.</summary>
    public static void trackLevelCompleted(string tag, int level, long score, string extra1, int number, string extra2) =>
        TrackLevelEnd("trackLevelCompleted", tag, level, score, extra1, number, extra2);

    /// <summary>Also ends the sampling of the level's frames.</summary>
    public static void trackLevelFailed(string tag, int level, long score, string extra1, int number, string extra2) =>
        TrackLevelEnd("trackLevelFailed", tag, level, score, extra1, number, extra2);

    public static void trackTutorialStep(string tutorial, string step) => ZBBridgeManager.Call("trackTutorialStep", tutorial, step, null);

    public static void trackTutorialCompleted() => ZBBridgeManager.Call("trackTutorialCompleted", [null]);

    /// <summary>Soft money is earned by playing; the total is the balance, the place names the source.</summary>
    public static void trackSoftIncome(long amount, long total, string place) => TrackMoney("trackSoftIncome", amount, total, place);

    public static void trackSoftOutcome(long amount, long total, string place) => TrackMoney("trackSoftOutcome", amount, total, place);

    /// <summary>Hard money is the kind that is sold; the total is the balance, the place names the source.</summary>
    public static void trackHardIncome(long amount, long total, string place) => TrackMoney("trackHardIncome", amount, total, place);

    public static void trackHardOutcome(long amount, long total, string place) => TrackMoney("trackHardOutcome", amount, total, place);

    /// <summary>In all forms, numbers that aren't given go as 0 and texts as empty.</summary>
    public static void trackEvent(string name) => ZBBridgeManager.TrackEvent(name);

    public static void trackEvent(string name, long param1, long param2) => ZBBridgeManager.TrackEvent(name, param1, param2);

    public static void trackEvent(string name, long param1, long param2, string extra1) =>
        ZBBridgeManager.TrackEvent(name, param1, param2, extra1: extra1);

    public static void trackEvent(string name, long param1, long param2, long param3) =>
        ZBBridgeManager.TrackEvent(name, param1, param2, param3);

    public static void trackEvent(string name, string extra1) => ZBBridgeManager.TrackEvent(name, extra1: extra1);

    public static void trackEvent(string name, long param1, string extra1, string extra2) =>
        ZBBridgeManager.TrackEvent(name, param1, extra1: extra1, extra2: extra2);

    public static void trackEvent(string name, long param1, long param2, string extra1, string extra2) =>
        ZBBridgeManager.TrackEvent(name, param1, param2, extra1: extra1, extra2: extra2);

    public static void trackTagEvent(string name, string tag, long param1, long param2, string extra1, string extra2) =>
        ZBBridgeManager.TrackEvent(name, param1, param2, extra1: extra1, extra2: extra2, tag: tag);

    public static void trackTagEvent(string name, string tag, long param1, long param2, long param3, string extra1, string extra2) =>
        ZBBridgeManager.TrackEvent(name, param1, param2, param3, extra1: extra1, extra2: extra2, tag: tag);

    /// <summary>The screen is also named in what is told of the frame rate.</summary>
    public static void trackScreen(string screen, int param1, string context)
    {
        ZBManager.Instance.Sampling?.Screen = screen;
        ZBBridgeManager.Call("trackScreen", screen, param1, context);
    }

    public static void trackClick(string screen, string element, int param1, string context) =>
        ZBBridgeManager.Call("trackClick", screen, element, param1, context);

    /// <summary>The start-up has ended.</summary>
    public static void trackApplicationLoaded()
    {
        ZBBridgeManager.Offer("application_loaded", () => []);
        ZBBridgeManager.Call("trackApplicationLoaded");
    }

    /// <summary>Dropped before the SDK is initialised.</summary>
    public static void trackRewardedOffer(string place, string extra, ZBEventLimit limit)
    {
        if (isInitialized)
            ZBBridgeManager.Call("trackRewardedOffer", place, extra, (int)limit);
        else
            ZalboDebug.Log("Wait for Zalbo initialization.");
    }

    /// <summary>Takes back the player's consent to the use of personal data.</summary>
    public static void revokeGdprConsent() => ZBBridgeManager.Call("revokeGdprConsent");

    /// <summary>Whether that consent must be asked for; never null.</summary>
    public static bool? isGdprApplicable() => ZBBridgeManager.Call<bool>("isGdprApplicable");

    /// <summary>Gives the native side's answer; null when the call failed.</summary>
    public static string? OpenSupportPage(string extra) => ZBBridgeManager.Call<string>("openSupportPage", extra);

    /// <summary>The address; opening it is the caller's.</summary>
    public static string? GetPrivacyPolicyLink() => ZBBridgeManager.Call<string>("getPrivacyPolicyLink");

    static void TrackLevelEnd(string method, string tag, int level, long score, string extra1, int number, string extra2)
    {
        ZBManager.Instance.Sampling?.EndLevel();
        ZBBridgeManager.Call(method, level, score, number, extra1, extra2, tag, null);
    }

    static void TrackMoney(string method, long amount, long total, string place) =>
        ZBBridgeManager.Call(method, amount, total, place, "", null);
}

/// <summary>Whether the publisher counts an event only so often.</summary>
public enum ZBEventLimit { Disabled, Enabled }
