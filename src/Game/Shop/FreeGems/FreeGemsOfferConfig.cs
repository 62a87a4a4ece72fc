using Dova.Ads;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine;

namespace Dova.FreeGemsOffer;

public sealed class FreeGemsOfferConfig : Asset
{
    /// <summary>Gems for each claim and each advert.</summary>
    public int RewardAmount;
    public AdsPlacement AdsPlacement;
    public int MaxFreeCountBeforeCooldown;
    public int MaxAdsCountBeforeCooldown;
    public DailyTimeData DailyResetTime = new();

    public void RefreshFromRemote(int amount, int maxAdsCountBeforeCooldown) =>
        (RewardAmount, MaxAdsCountBeforeCooldown) = (amount, maxAdsCountBeforeCooldown);
}
