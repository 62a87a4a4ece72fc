/*
 * Gives callers fixed texts to pass along as the reason for a change. They are constants, which
 * the compiler copies into the code that uses them, so an altered text takes effect there after a
 * rebuild.
 */
namespace Dova.Analytics;

/// <summary>Why the player's holdings have changed.</summary>
public static class ContentChangeSource
{
    public const string None = "";
    public const string LevelReward = "level_reward";
    public const string Cheats = "cheats";
    public const string VehicleUpgrade = "vehicle_upgrade";
    public const string ChestOpen = "chest_open";
    public const string RaceRewardMultiplier = "race_reward_mult";
    public const string SpinOffer = "spin_offer";
    public const string Store = "store_buy";
    public const string TrophyRoad = "trophy_road";
    public const string SpecialEvent = "special_event";
    public const string NoMoneyRewardedAd = "no_money_rewarded_ad";
    public const string RegularTimer = "regular_timer";
    public const string FreeGemsOffer = "free_gems_offer";
    /// <summary>
    /// Goes to InventoryStorage.TrySpend when a skip token pays for a rewarded advert.
    /// </summary>
    public const string AdSkip = "ad_skip";
    public const string VipOffer = "vip_offer";
    public const string NitroActivation = "nitro_activation";
    public const string Quests = "quests";
}
