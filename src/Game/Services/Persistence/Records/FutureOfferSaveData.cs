/*
 * Holds two separate moments, expiry and cooldown, beside a purchase flag.
 */
namespace Dova.FutureOffer;

public struct FutureOfferSaveData
{
    public DateTime ExpireTimestamp;
    public DateTime CooldownTimestamp;
    public bool IsPurchased;
}
