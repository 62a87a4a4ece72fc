/*
 * Keeps the player's rating and derives from it the current league and step, the highest rating so
 * far and the steps still to be paid. A change of Rating runs OnRatingChanged, which moves
 * CurrentLeague and CurrentStep and sets their flags. Payment is tracked apart, by
 * CollectedRewardsRating and a flag on each step. Load and Save carry three ratings, from which
 * Load works out the flags again.
 */
using Dova.Persistence;
using Vell;

namespace Dova.TrophyRoad;

/// <summary>The player's rating, and where on the road of leagues and steps it puts him.</summary>
public sealed class TrophyRoadDataManager : ISavable, IDisposable
{
    readonly ObservableVariable<int> maxReachedRating = new();

    public TrophyRoadDataManager(TrophyRoadConfig config)
    {
        Config = config;
        Leagues = new LeagueData[config.Leagues.Length];
        for (int i = 0, stepsBefore = 0; i < Leagues.Length; i++)
        {
            var league = config.Leagues[i];
            // A league ends where the next begins, and the last one at its own last step: steps at
            // 0 and 100, then 200 and 300, give leagues from 0 to 200 and from 200 to 300.
            var end = i + 1 < Leagues.Length ? config.Leagues[i + 1].Steps[0] : league.Steps[^1];
            Leagues[i] = new LeagueData(league, i, i == 0 ? 0 : league.Steps[0].Rating, end.Rating, stepsBefore);
            stepsBefore += league.Steps.Length;
        }
        // OnRatingChanged compares against the current league and step, so both must be set before
        // it first runs.
        CurrentLeague.Value = Leagues[0];
        CurrentStep.Value = Leagues[0].Steps[0];
        CurrentStep.Value.IsActive.Value = true;
        MaxRating = Leagues[^1].MaxRating;
        Rating.Changed += OnRatingChanged;
        OnRatingChanged(Rating.Value);
    }

    public TrophyRoadConfig Config { get; }
    public LeagueData[] Leagues { get; }

    /// <summary>The end of the road.</summary>
    public int MaxRating { get; }
    public ObservableVariable<int> Rating { get; } = new();
    public IReadOnlyObservableVariable<int> MaxReachedRating => maxReachedRating;
    public ObservableVariable<LeagueData> CurrentLeague { get; } = new();
    public ObservableVariable<TrophyRoadStepData> CurrentStep { get; } = new();

    /// <summary>Where the road's screen last showed the player. Not saved.</summary>
    public int LastSeenRating { get; set; }

    /// <summary>The steps up to here have been paid.</summary>
    public int CollectedRewardsRating { get; private set; }

    IEnumerable<TrophyRoadStepData> Steps => Leagues.SelectMany(league => league.Steps);

    /// <summary>Moves the player along the road, never off its ends.</summary>
    public void AddRating(int delta) => Rating.Value = OnRoad((long)Rating.Value + delta);

    /// <summary>Reached and not paid yet, lowest first.</summary>
    public IEnumerable<TrophyRoadStepData> GetPendingRewardSteps() => Steps
        .TakeWhile(step => step.MinRating <= Rating.Value)
        .Where(step => CollectedRewardsRating < step.MinRating && !step.IsRewardCollected.Value);

    /// <summary>
    /// Never lowers the mark, so a late commit of a lower step can't make higher ones due again.
    /// </summary>
    public void CommitCollectedRewardsRating(int rating) => CollectedRewardsRating = Math.Max(CollectedRewardsRating, rating);

    public void ResetProgress()
    {
        Rating.Value = 0;
        maxReachedRating.Value = 0;
        CollectedRewardsRating = 0;
        LastSeenRating = 0;
        foreach (var step in Steps)
            step.IsRewardCollected.Value = false;
    }

    public void Load(SaveData saveData)
    {
        var saved = saveData.TrophyRoad;
        Rating.Value = OnRoad(saved.Rating);
        // Comes after Rating, whose handler may already have raised this value, so that the saved
        // one stands.
        maxReachedRating.Value = OnRoad(saved.MaxRating);
        CollectedRewardsRating = OnRoad(saved.RewardsRating);
        LastSeenRating = Rating.Value;
        foreach (var league in Leagues)
        {
            // The handler marks only the league it lands in, so the leagues passed on the way are
            // marked here.
            if (maxReachedRating.Value >= league.MinRating)
                league.IsReached.Value = true;
            foreach (var step in league.Steps)
                step.IsRewardCollected.Value = step.MinRating <= CollectedRewardsRating;
        }
    }

    public void Save(ref SaveData saveData) =>
        saveData.TrophyRoad = new() { Rating = Rating.Value, MaxRating = maxReachedRating.Value, RewardsRating = CollectedRewardsRating };

    public void Dispose() => Rating.Changed -= OnRatingChanged;

    /// <summary>
    /// Takes a long so that a sum beyond int's range is clamped, not wrapped: on a road of 300, 290
    /// plus 30 gives 300, and 10 minus 25 gives 0.
    /// </summary>
    int OnRoad(long rating) => (int)Math.Clamp(rating, 0, MaxRating);

    void OnRatingChanged(int rating)
    {
        if (maxReachedRating.Value < rating)
            maxReachedRating.Value = rating;
        if (!CurrentLeague.Value.Holds(rating))
        {
            // A league excludes its upper end, so none holds the rating at the very end of the
            // road, which falls to the last league.
            var league = Array.Find(Leagues, other => other.Holds(rating)) ?? Leagues[^1];
            league.IsReached.Value = true;
            CurrentLeague.Value = league;
        }
        // Searches the current league's steps, so the league must be settled first. If none holds
        // the rating, the current step stays.
        if (CurrentStep.Value.Holds(rating) || Array.Find(CurrentLeague.Value.Steps, other => other.Holds(rating)) is not { } step)
            return;
        CurrentStep.Value.IsActive.Value = false;
        CurrentStep.Value = step;
        step.IsActive.Value = true;
    }
}
