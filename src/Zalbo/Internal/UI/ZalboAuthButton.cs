/*
 * Shows either a login or a profile button, and hides its own object when the configuration
 * doesn't ask for them. Clicks are heard only while the object is enabled, but the configuration's
 * events from OnStart until OnDestroy. Refresh may switch the object off, and only those events
 * can bring it back.
 */
using Dova.Engine;
using Dova.Engine.Interface;

namespace Brimlo.Internal;

/// <summary>Logs in to the publisher's account, or opens its profile. It is there only while the remote configuration asks for it.</summary>
public sealed class ZalboAuthButton : Component
{
    public Button? loginButton, profileButton;

    /// <summary>
    /// The object whose events were subscribed to. ZBManager.Initialize replaces Config, so
    /// OnDestroy must unsubscribe from this one and not from the current one.
    /// </summary>
    ZalboConfig? heard;

    protected override void OnEnable()
    {
        if (loginButton == null || profileButton == null)
        {
            ZalboDebug.LogError("[ZalAuth] The login or the profile button is not assigned.");
            Owner.SetActive(false);
            return;
        }
        loginButton.OnClick.Raised += LogIn;
        profileButton.OnClick.Raised += OpenProfile;
    }

    protected override void OnStart()
    {
        heard = ZBManager.Instance.Config;
        heard.onLogInStateChanged += OnLogInStateChanged;
        heard.remoteConfigUpdated += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        loginButton?.OnClick.Raised -= LogIn;
        profileButton?.OnClick.Raised -= OpenProfile;
    }

    protected override void OnDestroy()
    {
        heard?.onLogInStateChanged -= OnLogInStateChanged;
        heard?.remoteConfigUpdated -= Refresh;
    }

    static void LogIn() => ZBManager.Instance.ZalAuthLogin();

    static void OpenProfile() => ZBManager.Instance.ZalAuthProfile();

    /// <summary>
    /// The argument is left aside, as Refresh asks the native side for the state itself.
    /// </summary>
    void OnLogInStateChanged(bool isLoggedIn) => Refresh();

    void Refresh()
    {
        // Only a value of exactly 1 shows the object, and the value is read again from the newest
        // configuration at each call.
        Owner.SetActive(Zalbo.isInitialized && ZBManager.Instance.RemoteConfig.runtime.zal_auth == 1);
        if (!Zalbo.isInitialized)
        {
            ZalboDebug.LogError("[ZalAuth] Zalbo is not initialized! Please initialize Zalbo first.");
            return;
        }
        var isLoggedIn = ZBManager.Instance.IsZalAuthLoggedIn;
        loginButton!.Owner.SetActive(!isLoggedIn);
        profileButton!.Owner.SetActive(isLoggedIn);
    }
}
