/*
 * Looks up what a finishing place pays in the race reward settings.
 */
namespace Dova.RaceReward;

public interface IRaceRewardProvider
{
    /// <param name="placeIndex">0 for the winner.</param>
    PlaceRewardData? GetReward(int placeIndex);
}

public sealed class BaseRaceRewardProvider(RaceRewardConfig config) : IRaceRewardProvider
{
    /// <summary>
    /// With three entries, index 5 reads entry 2; no entries give null.
    /// </summary>
    public PlaceRewardData? GetReward(int placeIndex) =>
        config.RewardsByPlace is { Length: > 0 } places ? places[Math.Min(placeIndex, places.Length - 1)] : null;
}
