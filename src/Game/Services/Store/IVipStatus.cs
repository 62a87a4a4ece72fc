using Vell;

namespace Dova.VipOffer;

/// <summary>What a race needs to know of VIP.</summary>
public interface IVipStatus
{
    /// <summary>The player's identity holds this very variable.</summary>
    ObservableVariable<bool> IsActive { get; }

    float NitroChargeSpeedMultiplier { get; }
}
