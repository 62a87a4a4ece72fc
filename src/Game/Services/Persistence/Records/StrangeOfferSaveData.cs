/*
 * Holds expiry, cooldown and purchase state as three independent plain values.
 */
namespace Dova.StrangeOffer;

public struct StrangeOfferSaveData
{
    public DateTime ExpireTimestamp;
    public DateTime CooldownTimestamp;
    public bool IsPurchased;
}
