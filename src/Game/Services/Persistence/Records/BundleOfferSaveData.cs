/*
 * Serves three offers in SaveData, each with its own copy.
 */
namespace Dova.Offers;

public struct BundleOfferSaveData
{
    public DateTime ExpireTimestamp;
    public DateTime CooldownTimestamp;
    public bool IsPurchased;
}
