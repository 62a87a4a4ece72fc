using Vell;

namespace Dova.TrophyRoad;

public sealed class TrophyRoadStepData(LeagueData league, TrophyRoadStepConfig config, int maxRating, int leagueIndex, int roadIndex)
{
    public LeagueData League => league;
    public TrophyRoadStepConfig Config => config;
    public int MinRating => config.Rating;

    /// <summary>The first rating beyond the step; the road's last step holds none.</summary>
    public int MaxRating => maxRating;
    public int LeagueThroughIndex => leagueIndex;
    public int TrophyRoadThroughIndex => roadIndex;
    public ObservableVariable<bool> IsRewardCollected { get; } = new(false);

    /// <summary>The player stands on it.</summary>
    public ObservableVariable<bool> IsActive { get; } = new(false);

    public bool Holds(int rating) => MinRating <= rating && rating < MaxRating;
}
