/*
 * Keeps the free gems offer's counts beside its reset time.
 */
namespace Dova.FreeGemsOffer;

public struct FreeGemsOfferSaveData
{
    public int AdNumber;
    public int FreeNumber;
    public int MaxAdsCount;
    public DateTime ResetTimestamp;
}
