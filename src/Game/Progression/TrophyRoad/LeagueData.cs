/*
 * Holds one league's range of ratings and builds its steps, passing each the rating at which the
 * next begins.
 */
using Vell;

namespace Dova.TrophyRoad;

public sealed class LeagueData
{
    public LeagueData(LeagueConfig config, int index, int minRating, int maxRating, int firstStepIndex)
    {
        (Config, Index, MinRating, MaxRating) = (config, index, minRating, maxRating);
        // The last step gets the league's end instead: steps at 0, 50 and 120 in a league that
        // ends at 200 get 50, 120 and 200.
        Steps = [.. config.Steps.Select((step, i) =>
            new TrophyRoadStepData(this, step, config.Steps.ElementAtOrDefault(i + 1)?.Rating ?? maxRating, i, firstStepIndex + i))];
    }

    public LeagueConfig Config { get; }
    public int Index { get; }
    public int MinRating { get; }

    /// <summary>The first rating beyond the league.</summary>
    public int MaxRating { get; }
    public TrophyRoadStepData[] Steps { get; }
    public ObservableVariable<bool> IsReached { get; } = new(false);

    public bool Holds(int rating) => MinRating <= rating && rating < MaxRating;
}
