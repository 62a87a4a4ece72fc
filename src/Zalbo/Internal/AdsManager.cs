/*
 * Asks the bridge whether adverts can be shown, starts them and hands their outcome to the caller.
 * A show call that the bridge accepts leaves the callback stored, and InterstitialClosed or
 * RewardedClosed later takes it out and runs it. Each kind has its own single callback slot and
 * its own kept answer. With a kind disabled in DebugService, its show call skips the bridge and
 * runs the callback at once.
 */
namespace Brimlo.Internal;

/// <summary>Adverts that cover the screen. Availability is asked for every frame by buttons, so answers are kept for a while.</summary>
sealed class AdsManager
{
    Action? interstitialCloseCallback;
    Action<bool>? rewardedCallback;
    readonly AvailabilityCheck interstitial = new(nameof(IsInterstitialAvailable));
    readonly AvailabilityCheck rewarded = new(nameof(IsRewardedAvailable));

    /// <summary>
    /// Disabled adverts count as available, so callers still reach the show call and get their
    /// callback.
    /// </summary>
    public bool IsInterstitialAvailable(string place, int countdown) =>
        DebugService.InterstitialDisabled || (interstitial.IsDue() ? interstitial.Answer = AskInterstitial(place, countdown) : interstitial.Answer);

    public bool IsRewardedAvailable(string place) =>
        DebugService.RewardedDisabled || (rewarded.IsDue() ? rewarded.Answer = AskRewarded(place) : rewarded.Answer);

    public bool ShowInterstitial(string place, Action? onClose)
    {
        if (DebugService.InterstitialDisabled)
        {
            onClose?.Invoke();
            return true;
        }
        // When the result is false, here or after a refusal below, onClose isn't run and the
        // caller must carry on by itself.
        if (!IsInterstitialAvailable(place, 0))
            return false;
        // The advert on show keeps its own callback when this one is refused.
        var earlier = interstitialCloseCallback;
        interstitialCloseCallback = onClose;
        // Cleared before the bridge replies, so even a refusal leaves it false until the next
        // check is due.
        interstitial.Answer = false;
        if (ZBBridgeManager.Call<bool>("showInterstitial", place, 0))
            return true;
        interstitialCloseCallback = earlier;
        return false;
    }

    public void ShowRewarded(string place, Action<bool>? onClose)
    {
        if (DebugService.RewardedDisabled)
        {
            onClose?.Invoke(true);
            return;
        }
        if (!IsRewardedAvailable(place))
        {
            onClose?.Invoke(false);
            return;
        }
        var earlier = rewardedCallback;
        rewardedCallback = onClose;
        if (ZBBridgeManager.Call<bool>("showRewarded", place))
        {
            rewarded.Answer = false;
            return;
        }
        rewardedCallback = earlier;
        // A refused rewarded advert still answers through its callback, as no reward.
        onClose?.Invoke(false);
    }

    public void InterstitialClosed()
    {
        // The slot is emptied before the callback runs, so the callback may show another advert
        // without its new entry being wiped.
        var callback = interstitialCloseCallback;
        interstitialCloseCallback = null;
        callback?.Invoke();
    }

    public void RewardedClosed(bool isRewarded)
    {
        var callback = rewardedCallback;
        rewardedCallback = null;
        callback?.Invoke(isRewarded);
    }

    static bool AskInterstitial(string place, int countdown) => ZBBridgeManager.Call<bool>("isInterstitialAvailable", place, countdown);

    static bool AskRewarded(string place) => ZBBridgeManager.Call<bool>("isRewardedAvailable", place);
}
