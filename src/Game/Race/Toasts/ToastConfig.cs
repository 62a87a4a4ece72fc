using Dova.Engine;
using Dova.Localization;

namespace Dova.UI.Toasts;

/// <summary>What toasts say, and for how many seconds.</summary>
[NeedsItsFile]
public sealed class ToastConfig : Asset
{
    /// <summary>Each takes the number of nitro.</summary>
    public LocalizedString DriftTemplate, PadTemplate, CollectibleTemplate;
    public float Duration;

    /// <summary>From a charge to the number that is shown.</summary>
    public float PadChargeDisplayValueScale, DriftChargeDisplayValueScale, CollectibleChargeDisplayValueScale;

    /// <summary>Cheers for a jump that lasted at least so long.</summary>
    public LocalizedString[] JumpLandingToasts = [];
    public float JumpDetectionDuration;

    /// <summary>Cheers for knocking a rival off.</summary>
    public LocalizedString[] BotHitToasts = [];
    public LocalizedString TrickTemplate;
    public Color TrickNormalColor, TrickFailColor;
}
