/*
 * Keeps the current rating, the maximum and the rewards' rating apart.
 */
namespace Dova.TrophyRoad;

public struct TrophyRoadSaveData
{
    public int Rating;
    public int MaxRating;
    public int RewardsRating;
}
