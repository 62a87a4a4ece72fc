using Dova.Commands;
using Dova.Engine.Interface;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.TrophyRoad;

/// <summary>The player's league and his way through it, on the start screen.</summary>
public static class TrophyRoadWidget
{
    public static Element Build(Model<TrophyRoadWidgetViewModel> widget) => Row(Gap.Tight, Anchor.Left, new Edges(-6, 0, 32, 0)).Named("Trophy road")
        .Wants(430, 128).On(PlateStyle.Panel).Sounds().With<Button>().Clicks(widget, m => m.ClickCommand)
    [
        Icon(widget.Get(m => m.League.Value.Config.Icon), 140),
        Column(Gap.Tight, Anchor.Left).Grows()
        [
            Row(Gap.Small, Anchor.Left).Grows()
            [
                Text(widget.Get(m => m.League.Value.Config.Name), Letters.Label, Anchor.Left).Grows(height: 48).With<RichText>(name => name.SmallestSize = 20),
                Price("trophy", widget.Get(m => m.Rating), Letters.Caption.In(Palette.Text))
            ],
            Bar(widget.Get(m => TrophyRoadWidgetViewModel.ShareOf(m.League.Value, m.Rating.Value)), 254)
        ]
    ];
}

public sealed class TrophyRoadWidgetViewModel(TrophyRoadDataManager road, CommandsFactory commands) : ViewModel
{
    public IReadOnlyObservableVariable<int> Rating => road.Rating;
    public IReadOnlyObservableVariable<LeagueData> League => road.CurrentLeague;
    public ObservableCommand ClickCommand { get; } = new(() => commands.Create<ShowTrophyRoadScreenCommand>().Execute());

    /// <summary>A league of one step is ridden through as soon as it is reached.</summary>
    public static float ShareOf(LeagueData league, int rating) =>
        rating >= league.MaxRating ? 1 : (rating - league.MinRating) / (float)(league.MaxRating - league.MinRating);
}
