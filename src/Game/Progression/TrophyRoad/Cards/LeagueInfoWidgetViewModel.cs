using Dova.Commands;
using Vell;

namespace Dova.TrophyRoad;

/// <summary>The banner that names the league at which the player is looking.</summary>
public sealed class LeagueInfoWidgetViewModel(LeagueData league, CommandsFactory commands) : ViewModel
{
    public LeagueData Data => league;
    public ObservableEvent PlayFadeInDownAnimation { get; } = new();
    public ObservableEvent PlayFadeInUpAnimation { get; } = new();
    public ObservableEvent PlayFadeOutDownAnimation { get; } = new();
    public ObservableEvent PlayFadeOutUpAnimation { get; } = new();

    /// <summary>The view tells that it has faded out.</summary>
    public ObservableCommand HiddenCommand { get; } = new();
    public ObservableCommand ShowLeagueInfo { get; } = new(commands.Create<OpenLeagueInfoScreen>().SetData(league).Execute);
}
