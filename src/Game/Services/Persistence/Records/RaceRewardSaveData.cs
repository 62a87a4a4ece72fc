/*
 * Keeps an advert number and the moment tied to its cooldown.
 */
namespace Dova.RaceReward;

public struct RaceRewardSaveData
{
    public int AdNumber;
    public DateTime AdCooldownTimestamp;
}
