/*
 * Turns reports from the native side into actions on the main thread. Each handler gives Post a
 * line for the log and an action; the line is written at once, the action runs later and reaches
 * the managers, the debug list or the game's callbacks in Config. Core is read inside the actions,
 * so they use the manager of the moment they run. Reports that carry JSON for the game go through
 * Parse within the action.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Brimlo.Internal;

/// <summary>Logs what the native side reports and hands it on to the main thread, where everything else happens.</summary>
sealed class ZalboBridgeCallbacks
{
    static ZBManager Core => ZBManager.Instance;

    public void OnInitStateChanged(int step, float progress) =>
        Post($"{nameof(OnInitStateChanged)} {step} {progress}", () => Core.UpdateInitState(step, progress));

    public void OnRemoteConfigUpdated(string path) =>
        Post($"{nameof(OnRemoteConfigUpdated)} {path}", () => RemoteConfigManager.Instance.FileUpdated(path));

    public void OnInterstitialClosed() => Post(nameof(OnInterstitialClosed), () => Core.Ads.InterstitialClosed());

    public void OnRewardedClosed(bool isRewarded) =>
        Post($"{nameof(OnRewardedClosed)} {isRewarded}", () => Core.Ads.RewardedClosed(isRewarded));

    public void OnBannerShown() => Post(nameof(OnBannerShown), () => Core.Config.onBannerDisplayStarted?.Invoke());

    public void OnLogInStateChanged(bool isLoggedIn) =>
        Post($"{nameof(OnLogInStateChanged)} {isLoggedIn}", () => Core.Config.onLogInStateChanged?.Invoke(isLoggedIn));

    /// <summary>
    /// The list in DebugService has no lock of its own; adding to it inside the action keeps that
    /// on the main thread.
    /// </summary>
    public void OnAdShown(string? type, string? time, string? network, string? creativeId) =>
        Post($"{nameof(OnAdShown)} {type} {time} {network} {creativeId}", () => DebugService.AddShownAd(type, time, network, creativeId));

    public void OnAdRevenuePaid(string type, string info) => Post($"{nameof(OnAdRevenuePaid)} {type} {info}",
        () => Parse(info, "AdRevenueInfo", parsed => Core.Config.adRevenuePaid?.Invoke(type, parsed)));

    public void OnAdDisplayed(string type, string info) => Post($"{nameof(OnAdDisplayed)} {type} {info}",
        () => Parse(info, "AdInfo", parsed => Core.Config.adDisplayed?.Invoke(type, parsed)));

    /// <summary>
    /// The token is kept out of the log line. A null or empty one ends here, so the game's callback
    /// needs no test.
    /// </summary>
    public void OnNotificationTokenReceived(string? token) => Post(nameof(OnNotificationTokenReceived), () =>
    {
        if (!string.IsNullOrEmpty(token))
            Core.Config.notificationTokenReceived?.Invoke(token);
    });

    public void OnDeepLinkReceived(string data) =>
        Post($"{nameof(OnDeepLinkReceived)} {data}", () => Core.Config.onDeepLinkReceived?.Invoke(data));

    public void OnSupportResult(bool result) =>
        Post($"{nameof(OnSupportResult)} {result}", () => Core.Config.onSupportRequestSubmitted?.Invoke(result));

    public void OnLocalizationsUpdated(string data) => Post($"{nameof(OnLocalizationsUpdated)} {data}", () => Core.Messages.Update(data));

    /// <summary>
    /// A reward of 0 or less is logged but not passed on to the game.
    /// </summary>
    public void OnZalCatalogueShown(int reward) => Post($"{nameof(OnZalCatalogueShown)} {reward}", () =>
    {
        if (reward > 0)
            Core.Config.zalCatalogueRewarded?.Invoke(reward);
    });

    public void OnOfferwallRewardReceived(int cash, bool isNoAds) =>
        Post($"{nameof(OnOfferwallRewardReceived)} {cash} {isNoAds}", () => Core.Offerwall.Receive(cash, isNoAds));

    public void OpenVantorDebugMenu() => Post(nameof(OpenVantorDebugMenu), () => ZalboUI.getInstance().ShowDebugMenu());

    static void Post(string report, Action action)
    {
        // Written on the reporting thread, so the log shows when the report came and not when it
        // was handled.
        ZalboDebug.Log($"[ZalboBridgeCallbacks] {report}");
        // A fault is reported like one of a call: the next report must still arrive.
        ZBMainThreadDispatcher.Post(() => ZBThreadService.RunOnMainThread(action));
    }

    /// <summary>
    /// Bad JSON is reported through HandleError and the game's callback is not called. Text that is
    /// valid JSON but no object, such as [1], counts as bad too.
    /// </summary>
    static void Parse(string info, string kind, Action<JObject> use)
    {
        JObject parsed;
        try
        {
            parsed = JObject.Parse(info);
        }
        catch (JsonException e)
        {
            ZBUtils.HandleError($"Failed to parse {kind} {info} with exception: {e}");
            return;
        }
        // Stands outside the try, so that a JsonException from the game's own callback isn't taken
        // for bad JSON; it goes on to ZBThreadService.
        use(parsed);
    }
}
