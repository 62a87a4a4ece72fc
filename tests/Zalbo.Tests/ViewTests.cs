/*
 * Drives the interstitial popup, the debug menu and the account button through simulated time,
 * then checks their visible state together with logged events and shown adverts. The tests call
 * Start first, which scripts the native side, initialises the SDK and runs one second. After that
 * they act on the views and advance time with RunSeconds.
 */
using Brimlo;
using Brimlo.Internal;
using Brimlo.Native;
using Dova.Engine;
using Dova.Engine.Interface;
using Sdk = Brimlo.Zalbo;

namespace Zalbo.Tests;

public sealed class ViewTests : SdkTest
{
    /// <summary>
    /// Counts close callbacks; xUnit builds a new instance for each test, so it starts at zero.
    /// </summary>
    int closed;

    static ZalboInterstitialCirclePopup Popup => ZalboInterstitialCirclePopup.GetInstance();

    /// <summary>
    /// The script is set before init, so the configuration is already in place when the SDK starts.
    /// </summary>
    static void Start(string configuration)
    {
        (ZalboNative.Script.InterstitialInterval, ZalboNative.Script.Configuration) = (TimeSpan.Zero, configuration);
        Sdk.init(new ZalboConfig());
        RunSeconds(1);
    }

    /// <summary>
    /// Only 1.5 + 1 of the 5 seconds count, since the 30 are paused: 2.5 remain, shown as "3" with
    /// the bar at half. The second callback would add 10, so a total of 1 proves it never ran.
    /// </summary>
    [Fact]
    public void The_countdown_stands_still_in_a_pause_and_ends_in_the_advert()
    {
        Start("""{"ads_settings":{"zb_interstitial_popup_delay":5}}""");

        Popup.ShowPopup("first", () => closed++, 0);
        RunSeconds(1.5);
        Popup.ShowPopup("second", () => closed += 10, 1);
        App.SetPaused(true);
        RunSeconds(30);
        App.SetPaused(false);
        RunSeconds(1);
        Assert.Equal("3", Popup.timerText.Text);
        Assert.Equal(0.5f, Popup.progressBar.FillAmount, 0.02f);
        RunSeconds(4);

        Assert.Equal(["zb_interstitial_popup_show first", "zb_interstitial_popup_skip second", "zb_interstitial_popup_hide first"], Events.TakeLast(3));
        Assert.Equal((1, 1), (closed, DebugService.ShownAds.Count));
    }

    [Fact]
    public void A_countdown_of_nothing_before_an_advert_that_is_refused_still_closes()
    {
        Start("{}");
        ZalboNative.Script.HasAdverts = false;

        Popup.ShowPopup("level", () => closed++, 0);
        RunSeconds(1);

        Assert.Equal((1, 0f, false), (closed, Popup.progressBar.FillAmount, Popup.Owner.IsActive));
    }

    /// <summary>
    /// Two calls in a row log one event; the call after the close click logs the second.
    /// </summary>
    [Fact]
    public void The_debug_menu_opens_once_and_again_after_it_was_closed()
    {
        Start("{}");
        var menu = ZalboUI.getInstance();

        menu.ShowDebugMenu();
        menu.ShowDebugMenu();
        menu.bannerDisabled.IsOn = true;
        menu.buttonClose.Click();
        menu.ShowDebugMenu();

        Assert.Equal(2, Events.Count(line => line == "show_debug_menu"));
        Assert.Equal((true, 10000), (DebugService.BannerDisabled, menu.GetComponent<Canvas>()!.SortOrder));
    }

    [Fact]
    public void The_account_button_follows_the_remote_configuration()
    {
        Start("""{"runtime":{"zal_auth":0}}""");
        var button = Templates.Make(() => Elements.Root("Account")
        [
            new Element("Log in").With<Button>().Get(out Button login),
            new Element("Profile").With<Button>().Get(out Button profile)
        ].With<ZalboAuthButton>(auth => (auth.loginButton, auth.profileButton) = (login, profile))).GetComponent<ZalboAuthButton>()!;

        RunSeconds(0.1);
        Assert.False(button.Owner.IsActive);
        // The assertion follows without running time, so the button must react within this call.
        RemoteConfigManager.Instance.ConfigInitialized("""{"runtime":{"zal_auth":1}}""");

        Assert.Equal((true, false), (button.loginButton!.Owner.IsActive, button.profileButton!.Owner.IsActive));
    }
}
