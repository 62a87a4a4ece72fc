using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Motion;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;
using static Vell.TypedElements;

namespace Dova.UI;

/// <summary>All racers in the order of their places. The rows lean like the letters.</summary>
static class ResultTable
{
    const float Width = 700, RowHeight = 92, RowGap = 12;

    public static Element Build(Model<FinishScreenLeaderboardViewModel> table) =>
        Column(RowGap, Anchor.TopLeft).Named("Results").Lists(table, m => m.Results, Place);

    static Element Place(Model<FinishResultContainerViewModel> place) => Row()
        .Sets(place.Get(m => m.Index), (Row row, int index) =>
            row.Padding = new Edges(Math.Max(0, 6 - index) * (RowHeight + RowGap) * Metrics.Slant, 0, 0, 0))
        .Holds(place, m => m.ViewModel,
            RowFor<PlayerFinishResultItemViewModel>(racer => Racer(racer, PlateStyle.Title with { Outline = 0 }, Palette.InkOnBright)),
            RowFor<BotFinishResultItemViewModel>(racer => Racer(racer, PlateStyle.Panel, Palette.Text)),
            RowFor<EmptyFinishResultItemViewModel>(racer => Racer(racer, PlateStyle.Glass, Palette.DisabledText, isRacing: true)));

    static Element Racer<T>(Model<T> racer, PlateStyle plate, Color ink, bool isRacing = false) where T : FinishResultItemViewModel =>
        Row(Gap.Tight, Anchor.Left, new Edges(22, 0, 34, 0)).Named("Racer").Wants(Width, RowHeight).On(plate)
        [
            Text(racer.Get(m => m.Place), Letters.Title.In(ink)).Unfitted().Wants(48),
            Face(racer.Get(m => m.Avatar), RowHeight - 8),
            Text(racer.Get(m => m.Name), Letters.Label.In(ink), Anchor.Left).Named("Name").Literal().Grows()
                .With<LayoutElement>(wish => wish.PreferredWidth = 0).With<RichText>(name => name.SmallestSize = 20),
            Icon("crown", 40).When(racer, m => m.IsVip),
            Icon("power", 42),
            Text(racer.Get(m => m.CombatPower.Value.CombatPower), Letters.Body.In(ink), Anchor.Left).Unfitted().Wants(54),
            Text(isRacing ? (Words)"finish.racing" : racer.Get(m => m.Time).As(Clock), Letters.Label.In(ink), Anchor.Right)
                .Named("Time").Unfitted().Wants(138)
        ];

    static string Clock(float seconds)
    {
        var hundredths = (int)(seconds * 100);
        return Numerals.Of(hundredths / 6000) + Numerals.OfSeconds(hundredths / 100 % 60) + Numerals.OfHundredths(hundredths % 100);
    }
}
