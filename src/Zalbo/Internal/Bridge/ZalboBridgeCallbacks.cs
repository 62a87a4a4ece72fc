using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Brimlo.Internal;

/// <summary>Logs what the native side reports and hands it on to the main thread, where everything else happens.</summary>
sealed class ZalboBridgeCallbacks : IZalboBridgeCallback
{
    static ZBManager Core => ZBManager.Instance;

    public void onInitStateChanged(int step, float progress) =>
        Post($"{nameof(onInitStateChanged)} {step} {progress}", () => Core.UpdateInitState(step, progress));

    public void onRemoteConfigUpdated(string path) =>
        Post($"{nameof(onRemoteConfigUpdated)} {path}", () => RemoteConfigManager.Instance.FileUpdated(path));

    public void onInterstitialClosed() => Post(nameof(onInterstitialClosed), () => Core.Ads.InterstitialClosed());

    public void onRewardedClosed(bool isRewarded) =>
        Post($"{nameof(onRewardedClosed)} {isRewarded}", () => Core.Ads.RewardedClosed(isRewarded));

    public void onBannerShown() => Post(nameof(onBannerShown), () => Core.Config.onBannerDisplayStarted?.Invoke());

    public void onLogInStateChanged(bool isLoggedIn) =>
        Post($"{nameof(onLogInStateChanged)} {isLoggedIn}", () => Core.Config.onLogInStateChanged?.Invoke(isLoggedIn));

    public void onAdRevenuePaid(string type, string info) => Post($"{nameof(onAdRevenuePaid)} {type} {info}",
        () => Parse(info, "AdRevenueInfo", parsed => Core.Config.adRevenuePaid?.Invoke(type, parsed)));

    public void onAdDisplayed(string type, string info) => Post($"{nameof(onAdDisplayed)} {type} {info}",
        () => Parse(info, "AdInfo", parsed => Core.Config.adDisplayed?.Invoke(type, parsed)));

    public void onNotificationTokenReceived(string token) => Post(nameof(onNotificationTokenReceived), () =>
    {
        if (token.Length > 0)
            Core.Config.notificationTokenReceived?.Invoke(token);
    });

    public void onDeepLinkReceived(string data) =>
        Post($"{nameof(onDeepLinkReceived)} {data}", () => Core.Config.onDeepLinkReceived?.Invoke(data));

    public void onSupportResult(bool result) =>
        Post($"{nameof(onSupportResult)} {result}", () => Core.Config.onSupportRequestSubmitted?.Invoke(result));

    static void Post(string report, Action action)
    {
        ZalboDebug.Log($"[ZalboBridgeCallbacks] {report}");
        // A fault is reported like one of a call: the next report must still arrive.
        ZBMainThreadDispatcher.Post(() => ZBThreadService.RunOnMainThread(action));
    }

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
        use(parsed);
    }
}
