/*
 * Builds a league's step view models once, at construction: the first shows all its rewards, the
 * others one at most, so a league needs at least one step.
 */
using Dova.Commands;
using Vell;

namespace Dova.TrophyRoad;

/// <summary>One league's stretch of the road.</summary>
public sealed class TrophyRoadLeagueViewModel(LeagueData league, TrophyRoadContentViewModelFactory factory, CommandsFactory commands)
    : ViewModel
{
    public LeagueData Data => league;

    public ObservableCollection<BaseTrophyRoadStepViewModel> Steps { get; } =
    [
        new TrophyRoadLeagueStepViewModel(league.Steps[0], factory, commands),
        .. league.Steps.Skip(1).Select(step => new TrophyRoadStepViewModel(step, factory)),
    ];
}
