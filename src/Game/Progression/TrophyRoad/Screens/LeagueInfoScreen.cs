/*
 * Shows a league's badge and name in a pop-up and, if the league is selective, the share of
 * players who reach it. The command keeps the league given to SetData, and WritePayload puts its
 * config into the view model that the screen is bound to. SetData must therefore come before the
 * command runs.
 */
using Dova.Commands;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Commands;
using Dova.UI.Motion;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.TrophyRoad;

public sealed class LeagueInfoScreen : Window<LeagueInfoScreenViewModel>
{
    /// <summary>A league's badge and name on its colour.</summary>
    static Element Crest(Bound<LeagueConfig> league) => Column(-16, Anchor.Center).Named("Crest").Wants(540, 470).On(PlateStyle.Panel)
        .Sets(league.As(shown => shown?.Color ?? default), (Plate plate, Color color) => plate.Style = RoadRows.PlateOf(color))
    [
        Icon(league.As(shown => shown?.Icon), 360).PopsUp(from: 0, delay: 0.15f),
        Text(league.As(shown => shown?.Name ?? default), Letters.Headline.Outlined(7, 6))
    ];

    [ViewTemplate]
    static Element Build() => View<LeagueInfoScreen, LeagueInfoScreenViewModel>(out var info)
    [
        PopUp(info, "road.league", m => m.Close, width: 820)
        [
            Crest(info.Get(m => m.League)),
            Paragraph(info.Say("road.reached-by", m => m.League.Value.PlayersPercentage), Anchor.Top)
                .When(info, m => m.League.Value.IsSelective)
        ]
    ];

    [ViewSample]
    static void OfTheLast(LeagueInfoScreenViewModel info, TrophyRoadDataManager road) => info.League.Value = road.Leagues[^1].Config;
}

public sealed class LeagueInfoScreenViewModel : RewardInfoScreenViewModel<LeagueInfoScreen>
{
    /// <summary>
    /// Has no value until WritePayload or the sample sets it, which is why the crest reads it with
    /// null checks.
    /// </summary>
    public ObservableVariable<LeagueConfig> League { get; } = new();
}

public sealed class OpenLeagueInfoScreen : OpenScreenCommand<LeagueInfoScreen, LeagueInfoScreenViewModel>
{
    LeagueData league = null!;

    /// <summary>
    /// Returns the command itself, so that a caller can chain Execute or, like a league's first
    /// step, keep it for later clicks.
    /// </summary>
    public ICommand SetData(LeagueData leagueData)
    {
        league = leagueData;
        return this;
    }

    /// <summary>
    /// Only the config goes to the screen; the player's state in LeagueData, such as IsReached,
    /// stays behind.
    /// </summary>
    protected override void WritePayload(LeagueInfoScreenViewModel viewModel) => viewModel.League.Value = league.Config;
}
