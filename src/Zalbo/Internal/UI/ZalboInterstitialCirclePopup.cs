using System.Globalization;
using Dova.Engine;
using Dova.Engine.Interface;

namespace Brimlo.Internal;

/// <summary>Counts down to an interstitial. While the program is paused no frame counts, so the countdown stands still with it.</summary>
public sealed class ZalboInterstitialCirclePopup : Component
{
    static ZalboInterstitialCirclePopup? instance;

    public RichText timerText = null!;
    public Image progressBar = null!;

    string place = "";
    float duration, remainingTime;
    Action? interstitialCloseCallback;

    static float RemoteDelay => float.TryParse(ZBManager.Instance.RemoteConfig.ads_settings?["zb_interstitial_popup_delay"]?.ToString(),
        CultureInfo.InvariantCulture, out var seconds) && float.IsFinite(seconds) ? Math.Max(0, seconds) : 0;

    /// <summary>Made at the first call; it outlives all scenes.</summary>
    public static ZalboInterstitialCirclePopup GetInstance() => instance = instance.OrNull()
        ?? ZBUtils.FindOrCreate<ZalboInterstitialCirclePopup>(ZalboAssets.InterstitialCirclePopup, "[ZalboInterstitialCirclePopup]");

    /// <summary>A request that comes while it counts is dropped.</summary>
    /// <param name="onClosed">Called when the advert has closed, or was refused.</param>
    /// <param name="countdown">Seconds; the remote configuration's unless it is above 0.</param>
    public void ShowPopup(string newPlace, Action? onClosed, int countdown)
    {
        if (Owner.IsActive)
        {
            ZBBridgeManager.TrackEvent("zb_interstitial_popup_skip", extra1: newPlace, extra2: place);
            return;
        }
        (place, interstitialCloseCallback) = (newPlace, onClosed);
        duration = remainingTime = countdown > 0 ? countdown : RemoteDelay;
        ShowTime();
        ZBBridgeManager.TrackEvent("zb_interstitial_popup_show", param2: countdown, extra1: place);
        Owner.SetActive(true);
    }

    protected override void OnUpdate()
    {
        remainingTime = Math.Max(0, remainingTime - Time.UnscaledDeltaTime);
        ShowTime();
        if (remainingTime > 0)
            return;
        Owner.SetActive(false);
        ZBBridgeManager.TrackEvent("zb_interstitial_popup_hide", extra1: place);
        if (!ZBManager.Instance.Ads.ShowInterstitial(place, interstitialCloseCallback))
            interstitialCloseCallback?.Invoke();
    }

    void ShowTime()
    {
        progressBar.FillAmount = duration > 0 ? remainingTime / duration : 0;
        timerText.Text = MathF.Ceiling(remainingTime).ToString(CultureInfo.InvariantCulture);
    }
}
