/*
 * Keeps a view cooldown as a number beside a first moment.
 */
namespace Dova.NoAdsOffer;

public struct NoAdsOffersSaveData
{
    public int InterstitialsViewCooldown;
    public DateTime FirstTimestamp;
}
