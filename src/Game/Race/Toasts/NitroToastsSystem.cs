/*
 * Listens to the player's nitro from the race's initialization until Dispose, and turns each
 * charge into a toast. Pads and bottles go through ShowPickUp, where a repeat renews the toast
 * that is still visible. Drifts go through ShowDrift, which adds the gains up and rewrites one
 * toast's number.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;

namespace Dova.UI.Toasts;

/// <summary>Tells the player what pads, bottles and drifts have put into his meter.</summary>
public sealed class NitroToastsSystem(ToastPanelController toastPanelController) : IRaceInitSubSystem, IDisposable
{
    readonly ToastConfig config = toastPanelController.Config;
    CarNitroSystem? playerCarNitroSystem;
    /// <summary>
    /// One for each kind, so a pad never renews a bottle's toast. They may point to toasts long
    /// gone, so ask CheckToastIsVisible before use.
    /// </summary>
    Toast? driftingToast, padToast, collectibleToast;
    float driftChargeDisplay;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        playerCarNitroSystem = carRaceDatas.Player()?.Nitro;
        playerCarNitroSystem?.ChargeAdded += OnChargeAdded;
    }

    public void Dispose() => playerCarNitroSystem?.ChargeAdded -= OnChargeAdded;

    void OnChargeAdded(ChargeHolderType type, float amount)
    {
        if (type == ChargeHolderType.Pad)
            ShowPickUp(ref padToast, toastPanelController.PadText, amount * config.PadChargeDisplayValueScale);
        else if (type == ChargeHolderType.Collectible)
            ShowPickUp(ref collectibleToast, toastPanelController.BottleText, amount * config.CollectibleChargeDisplayValueScale);
        else if (type == ChargeHolderType.Drift)
            ShowDrift(amount * config.DriftChargeDisplayValueScale);
    }

    void ShowPickUp(ref Toast? toast, CountingText text, float number)
    {
        // A renewed toast keeps its message. Its widget counts the updates, so the second pick-up
        // adds "2×".
        if (toastPanelController.CheckToastIsVisible(toast))
            Renew(toast);
        else
            toast = toastPanelController.ShowToast(text.Of((int)number), config.Duration, ToastType.NitroPad);
    }

    void ShowDrift(float gain)
    {
        var isVisible = toastPanelController.CheckToastIsVisible(driftingToast);
        var shown = isVisible ? (int)driftChargeDisplay : 0;
        // What was too little to be told goes to the next drift.
        driftChargeDisplay += gain - (isVisible ? 0 : (int)driftChargeDisplay);
        // With 7.6 left from a faded toast, a gain of 0.7 drops the 7 already told and gives 1.3,
        // shown as 1.
        var number = (int)driftChargeDisplay;
        if (number == 0)
            return;
        if (!isVisible)
        {
            driftingToast = toastPanelController.ShowToast(toastPanelController.DriftText.Of(number), config.Duration, ToastType.Default);
            return;
        }
        // The text changes only with the whole number, but each gain that gets here renews the
        // time.
        if (number != shown)
            driftingToast!.Message = toastPanelController.DriftText.Of(number);
        Renew(driftingToast!);
    }

    void Renew(Toast toast)
    {
        toast.Duration = config.Duration;
        toastPanelController.UpdateToast(toast);
    }
}
