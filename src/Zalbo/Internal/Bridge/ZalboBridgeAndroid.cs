/*
 * Passes calls by name to one shared ZalboNative, made on first use and dropped by Close. Reports
 * travel the other way: SetCallback wraps the listener in a Proxy, which forwards to
 * ZalboBridgeCallbacks. When the app resets, ZBMainThreadDispatcher calls Close, so a later call
 * starts with a new ZalboNative that hasn't been given the listener yet.
 */
using Brimlo.Native;

namespace Brimlo.Internal;

/// <summary>Speaks to the class that the publisher ships for phones. On a desktop <see cref="ZalboNative"/> answers in its place.</summary>
sealed class ZalboBridgeAndroid : ZalboBridge
{
    public const string ClassName = "brimlo.bridge.vantor.ZalboBridge";

    static ZalboNative? native;

    /// <summary>
    /// The test and the making take no lock, so first use belongs on the main thread, where
    /// ZBBridgeManager runs its calls.
    /// </summary>
    public static ZalboNative Native => native ??= new ZalboNative();

    public override object? Call(string method, params object?[] arguments) => Native.Call(method, arguments);

    public override void SetCallback(ZalboBridgeCallbacks listener) => Call("setCallback", new Proxy(listener));

    /// <summary>The platform doesn't tell.</summary>
    public override bool IsAppInstalled(string packageName) => false;

    /// <summary>
    /// Uses the field, since Native would make a ZalboNative only to dispose of it. Null afterwards
    /// makes a second Close harmless and lets the next call start anew.
    /// </summary>
    public override void Close()
    {
        native?.Dispose();
        native = null;
    }

    /// <summary>All that the native side holds of the SDK.</summary>
    sealed class Proxy(ZalboBridgeCallbacks listener) : IZalboBridgeCallback
    {
        /// <summary>
        /// Runs on the thread that the native side reports from; the change to the main thread
        /// comes later, in ZalboBridgeCallbacks.Post.
        /// </summary>
        public void onInitStateChanged(int step, float progress) => listener.OnInitStateChanged(step, progress);
        public void onRemoteConfigUpdated(string path) => listener.OnRemoteConfigUpdated(path);
        public void onInterstitialClosed() => listener.OnInterstitialClosed();
        public void onRewardedClosed(bool isRewarded) => listener.OnRewardedClosed(isRewarded);
        public void onBannerShown() => listener.OnBannerShown();
        public void onLogInStateChanged(bool isLoggedIn) => listener.OnLogInStateChanged(isLoggedIn);
        public void onAdShown(string? type, string? time, string? network, string? creativeId) => listener.OnAdShown(type, time, network, creativeId);
        public void onAdRevenuePaid(string type, string info) => listener.OnAdRevenuePaid(type, info);
        public void onAdDisplayed(string type, string info) => listener.OnAdDisplayed(type, info);
        public void onNotificationTokenReceived(string? token) => listener.OnNotificationTokenReceived(token);
        public void onDeepLinkReceived(string data) => listener.OnDeepLinkReceived(data);
        public void onSupportResult(bool result) => listener.OnSupportResult(result);
        public void onLocalizationsUpdated(string data) => listener.OnLocalizationsUpdated(data);
        public void onZalCatalogueShown(int reward) => listener.OnZalCatalogueShown(reward);
        public void onOfferwallRewardReceived(int cash, bool isNoAds) => listener.OnOfferwallRewardReceived(cash, isNoAds);
        public void openVantorDebugMenu() => listener.OpenVantorDebugMenu();
    }
}
