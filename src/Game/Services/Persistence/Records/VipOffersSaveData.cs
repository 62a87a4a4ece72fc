/*
 * Keeps three separate moments for the VIP offer, beside one advert flag.
 */
namespace Dova.VipOffer;

public struct VipOffersSaveData
{
    public DateTime ExpirationTimestamp;
    public DateTime AdSkipCountResetTimestamp;
    public DateTime PresentationCooldownTimestamp;
    public bool IsRewardedAdShown;
}
