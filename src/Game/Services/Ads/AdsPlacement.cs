namespace Dova.Ads;

/// <summary>Where in the game an advert is asked for.</summary>
public enum AdsPlacement
{
    None = 0,
    RewardedNitro = 1,
    LevelEnd = 2,
    CarUpgrade = 3,
    CarTierUpgrade = 4,
    CarBuy = 5,
    ChestOpen = 6,
    MultiplyLevelReward = 7,
    FreeSpin = 8,
    TicketStore = 9,
    NoMoney = 10,
    RewardedLockerRoom = 11,
    RewardedFreeGems = 12,
    RewardedFreeStars = 13,
}
