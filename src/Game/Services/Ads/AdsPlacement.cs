using Dova.Common.EnumExtensions;

namespace Dova.Ads;

/// <summary>Where in the game an advert is asked for. The publisher hears the text; the save keeps counters by the member's name.</summary>
public enum AdsPlacement : byte
{
    None = 0,
    [EnumString("ad_rewarded_nitro")] RewardedNitro = 1,
    [EnumString("ad_interstitial_levels")] LevelEnd = 2,
    [EnumString("ad_rewarded_car_upgrade")] CarUpgrade = 3,
    [EnumString("ad_rewarded_car_tier_upgrade")] CarTierUpgrade = 4,
    [EnumString("ad_rewarded_car_buy")] CarBuy = 5,
    [EnumString("ad_rewarded_chest_open")] ChestOpen = 6,
    [EnumString("ad_rewarded_mult_level_reward")] MultiplyLevelReward = 7,
    [EnumString("ad_rewarded_free_spin")] FreeSpin = 8,
    [EnumString("ad_rewarded_ticket_store")] TicketStore = 9,
    [EnumString("ad_rewarded_no_money")] NoMoney = 10,
    [EnumString("ad_rewarded_wardrobe")] RewardedLockerRoom = 11,
    [EnumString("ad_rewarded_free_gems")] RewardedFreeGems = 12,
    [EnumString("ad_rewarded_free_stars")] RewardedFreeStars = 13,
}
