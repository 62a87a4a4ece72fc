/*
 * Presents the steps of the road, with the shared facts and the level's visibility in a base class
 * and the rewards in its two subclasses. While enabled, a step watches its own active flag and
 * those of its neighbours, and works out ShowLevel again when one changes. A step within a league
 * animates its one card, while the step that begins a league shows the new-league screen for all
 * its rewards.
 */
using Dova.Commands;
using Dova.Common;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Vell;

namespace Dova.TrophyRoad;

public abstract class BaseTrophyRoadStepViewModel(TrophyRoadStepData step) : ViewModel
{
    readonly Subscriptions subscriptions = new();

    public TrophyRoadStepData Data => step;
    public int Rating => step.MinRating;
    /// <summary>
    /// The road's very first step, at index 0, hides its rating, though RaceNumber counts it as 1.
    /// </summary>
    public bool ShowRating => step.TrophyRoadThroughIndex > 0;
    public int RaceNumber => step.TrophyRoadThroughIndex + 1;
    public Color Color => step.League.Config.Color;
    public Sprite? LevelIcon => step.Config.Level?.Setting?.Icon;
    public IReadOnlyObservableVariable<bool> IsActive => step.IsActive;

    /// <summary>The player stands on this step or on a neighbour in its league.</summary>
    public ObservableVariable<bool> ShowLevel { get; } = new(true);

    /// <summary>
    /// Includes the step itself and stops at the league's ends: step 3 of five gives 2, 3 and 4,
    /// while step 0 gives 0 and 1.
    /// </summary>
    IEnumerable<TrophyRoadStepData> Neighbourhood =>
        step.League.Steps.Where(other => Math.Abs(other.LeagueThroughIndex - step.LeagueThroughIndex) <= 1);

    public virtual void PrepareGrantingAnimation() { }

    public abstract Task PlayGrantingAnimation(CancellationToken token);

    protected override void OnEnable()
    {
        foreach (var near in Neighbourhood)
            subscriptions.On(near.IsActive, UpdateShowLevel);
        // Flags may have changed while nothing was subscribed, so the value is worked out afresh.
        UpdateShowLevel();
    }

    protected override void OnDisable() => subscriptions.Release();

    void UpdateShowLevel() => ShowLevel.Value = Neighbourhood.Any(near => near.IsActive.Value);
}

/// <summary>A step within a league. Its card shows the first reward only.</summary>
public sealed class TrophyRoadStepViewModel(TrophyRoadStepData step, TrophyRoadContentViewModelFactory factory)
    : BaseTrophyRoadStepViewModel(step)
{
    /// <summary>
    /// Null when the step has no rewards; preparing then does nothing, and playing returns a
    /// finished task.
    /// </summary>
    public TrophyRoadContentViewModel? Reward { get; } = step.Config.Rewards is [var first, ..] ? factory.Create(first, step) : null;

    public override void PrepareGrantingAnimation() => Reward?.PrepareGrantingAnimation();

    public override Task PlayGrantingAnimation(CancellationToken token) => Reward?.PlayGrantingAnimation(token) ?? Task.CompletedTask;
}

/// <summary>The step with which a league begins.</summary>
public sealed class TrophyRoadLeagueStepViewModel : BaseTrophyRoadStepViewModel
{
    readonly CommandsFactory commands;

    public TrophyRoadLeagueStepViewModel(TrophyRoadStepData step, TrophyRoadContentViewModelFactory factory, CommandsFactory commands)
        : base(step)
    {
        this.commands = commands;
        Rewards = [.. step.Config.Rewards.Select(reward => factory.Create(reward, step))];
        // The cards share one step's paid flag, so only the last keeps its indicator: of three
        // cards, the first two lose theirs.
        foreach (var reward in Rewards.SkipLast(1))
            reward.ShowCollectionIndicator.Value = false;
        ShowLeagueInfo = new(commands.Create<OpenLeagueInfoScreen>().SetData(step.League).Execute);
    }

    public LeagueConfig League => Data.League.Config;
    public IReadOnlyObservableVariable<bool> IsReached => Data.League.IsReached;
    public ObservableCollection<TrophyRoadContentViewModel> Rewards { get; }
    public ObservableCommand ShowLeagueInfo { get; }

    public override Task PlayGrantingAnimation(CancellationToken token) =>
        commands.Create<ShowTrophyRoadNewLeagueScreenCommand>().SetData(Data).ExecuteAsync();
}
