/*
 * Lists the reports that ZalboBridgeAndroid's Proxy takes from the native side and passes on, one
 * for one, to ZalboBridgeCallbacks. They don't come in on the main thread, so an implementation
 * has to move there before it touches the game.
 */
namespace Brimlo.Internal;

/// <summary>What the native side reports, on threads of its own.</summary>
interface IZalboBridgeCallback
{
    void onInitStateChanged(int step, float progress);
    void onRemoteConfigUpdated(string path);
    void onInterstitialClosed();
    void onRewardedClosed(bool isRewarded);
    void onBannerShown();
    void onLogInStateChanged(bool isLoggedIn);
    void onAdShown(string? type, string? time, string? network, string? creativeId);
    void onAdRevenuePaid(string type, string info);
    void onAdDisplayed(string type, string info);
    void onNotificationTokenReceived(string? token);
    void onDeepLinkReceived(string data);
    void onSupportResult(bool result);
    void onLocalizationsUpdated(string data);
    void onZalCatalogueShown(int reward);
    void onOfferwallRewardReceived(int cash, bool isNoAds);
    void openVantorDebugMenu();
}
