/*
 * Builds the elements of the trophy road from its view models. League lists the steps and picks
 * Gate or Step by the type of each. Both start from Stretch, which draws the piece of road and
 * carries the mark that ties its rating to a height, and then place signs and cards around the
 * middle. Gate panels and rewards go through PopsIn, whose holder keeps the button and the place
 * in the layout while the visibility animator hides or shows the face inside.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Motion;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;
using static Vell.TypedElements;

namespace Dova.TrophyRoad;

/// <summary>The road, league by league: it runs up the middle, and the rewards stand left and right of it in turn.</summary>
static class RoadRows
{
    public const float RoadWidth = 200;

    /// <summary>From the middle of the road.</summary>
    const float SignAside = 215, CardAside = 450, GateAside = 420;
    const float CardWidth = 220, CardHeight = 200;

    /// <summary>
    /// Reversing the column makes the steps run upwards while they keep their order in the tree, on
    /// which the marks layout group relies.
    /// </summary>
    public static Element League(Model<TrophyRoadLeagueViewModel> league) => Column().Named("League")
        .With<Column>(column => column.IsReversed = column.ExpandsWidth = true)
        .With<Image>().Tints(league.Get(m => Color.Lerp(Deep(m.Data.Config.Color), m.Data.Config.Color, 0.2f)))
        .Lists(league, m => m.Steps, RowFor<TrophyRoadLeagueStepViewModel>(Gate), RowFor<TrophyRoadStepViewModel>(Step));

    /// <summary>A league's colour as the face of a card.</summary>
    public static PlateStyle PlateOf(Color color) =>
        PlateStyle.Card(new Tone(Color.Lerp(color, Color.White, 0.12f), Deep(color)));

    /// <summary>
    /// Multiplies channel by channel. Blue keeps 0.7 and the others about half, so the dark shade
    /// leans towards blue.
    /// </summary>
    static Color Deep(Color color) => color * new Color(0.55f, 0.52f, 0.7f);

    /// <summary>
    /// The line to the card is 250 long and centred 225 from the middle, so it runs from the road's
    /// edge at 100 to 350, just under the card, whose near edge is at 340. The level icon gets a
    /// negative distance and so stands across the road from the reward.
    /// </summary>
    static Element Step(Model<TrophyRoadStepViewModel> step) => Stretch(step, periods: 3)
    [
        Block(Palette.Text.WithAlpha(0.5f)).At(Anchor.Center).Size(CardAside - RoadWidth, 6).Aside(step, CardAside / 2),
        Sign(step).Aside(step, SignAside),
        Stack().Holds(step, m => m.Reward, RowFor<TrophyRoadContentViewModel>(Reward)).Aside(step, CardAside),
        Icon(step.Get(m => m.LevelIcon), 170).Aside(step, -SignAside - 20).When(step, m => m.ShowLevel)
    ];

    /// <summary>
    /// Unlike a step, a gate has fixed sides: the panel on the left, the rating and rewards on the
    /// right. The panel is 590 wide around -420, so its right edge at -125 leaves 25 to the road.
    /// </summary>
    static Element Gate(Model<TrophyRoadLeagueStepViewModel> gate) => Stretch(gate, periods: 5, isStart: true)
    [
        Block(Color.White).Along(Anchor.Bottom, 6).Tints(gate.Get(m => m.Color)),
        PopsIn(Row(Gap.Tight, Anchor.Left, new Edges(20, 0, 40, 0)).On(PlateStyle.Panel)
            .Sets(gate.Get(m => m.Color), (Plate plate, Color color) => plate.Style = PlateOf(color))
            [
                Icon(gate.Get(m => m.League.Icon), 230),
                Column(0, Anchor.Left).Grows()
                [
                    Text(gate.Get(m => m.League.Name), (Letters.Title with { Size = 72 }).Outlined(6, 5), Anchor.Left).Grows(height: 90),
                    Text(gate.Say("road.share", m => m.League.PlayersPercentage), Letters.Body.Outlined(4), Anchor.Left).Grows(height: 44)
                        .When(gate, m => m.League.IsSelective)
                ],
                Icon("lock", 72).Free().At(Anchor.TopRight, -12, -24).When(gate, m => !m.IsReached.Value)
            ], 590, 260, click => gate.Bind(click, m => m.ShowLeagueInfo)).Named("Gate").At(Anchor.Center, -GateAside),
        Sign(gate).At(Anchor.Center, SignAside).When(gate, m => m.ShowRating),
        // The first card stands where a step's only one does.
        Grid(CardWidth, CardHeight, Gap.Tight, columns: 2).Lists(gate, m => m.Rewards, Reward)
            .At(Anchor.Center, CardAside + (CardWidth + Gap.Tight) / 2)
    ];

    /// <summary>
    /// The piece is a whole number of road periods high: 3 for a step and 5 for a gate. The road is
    /// its own mark, and the binder gives it the step's rating; without them the progress bar could
    /// not find a height for this step.
    /// </summary>
    static Element Stretch<T>(Model<T> step, int periods, bool isStart = false) where T : BaseTrophyRoadStepViewModel => new Element("Step")
        .Wants(-1, periods * RoadStretch.Period, flexibleWidth: 1)
        [
            Group("Verge").With<RoadVerge>(),
            new Element("Road").Between(new(0.5f, 0), new(0.5f, 1)).Size(RoadWidth, 0)
                .With<RoadStretch>(road => road.isStart = isStart).Tints(step.Get(m => m.Color))
                .With<TrophyRoadProgressMark>(mark => mark.markTransform = mark.Transform)
                .With<TrophyRoadProgressMarkBinder>(mark => step.Get(m => m.Rating).Bind(mark.rating))
        ];

    static Element Sign<T>(Model<T> step) where T : BaseTrophyRoadStepViewModel =>
        Price("trophy", step.Get(m => m.Rating), Letters.Label).Named("Rating").On(PlateStyle.Glass with { Fill = Tones.Night })
            .With<Row>(row => row.Padding = new Edges(18, 8, 22, 8));

    /// <summary>
    /// A collected reward is faded in any case, but the check badge also needs
    /// ShowCollectionIndicator. The click is bound through a callback because PopsIn knows nothing
    /// of the view model's type.
    /// </summary>
    static Element Reward(Model<TrophyRoadContentViewModel> reward) => PopsIn(Stack().With<Plate>(plate => plate.Style = PlateStyle.Card(Tones.Night))
    [
        RewardCards.RewardCard(reward, m => m.ContentViewModel, CardHeight).Unfitted().FadedBy(reward.Get(m => m.IsCollected)),
        Row(0, Anchor.Center, new Edges(8)).Named("Collected").Free().At(Anchor.TopRight, -20, -18)
            .On(PlateStyle.Badge with { Fill = Tones.Mint, Radius = 30 })
            .PopsUp().When(reward, m => m.IsCollected.Value && m.ShowCollectionIndicator.Value)[Icon("glyph-check", 44)],
        Tag("common.new").Free().At(Anchor.TopLeft, -20, -14).When(reward, m => m.IsNew)
    ], CardWidth, CardHeight, click => reward.Bind(click, m => m.Click)).Named("Reward");

    /// <summary>The holder is always there, so that the keys find what has not popped in yet.</summary>
    static Element PopsIn(Element face, float width, float height, Action<BindingInfo> bindClick) => new Element("Item")
        .Size(width, height).Wants(width, height)[face.Fill().Get(out Plate plate)]
        .Sounds().With<Button>(button => button.TargetGraphic = plate)
        .With<TrophyRoadClickableItemVisibilityAnimator>(item => item.animatedRoot = face.Rectangle)
        .With<TrophyRoadClickableItemVisibilityAnimatorBinder>(item => bindClick(item.onClick));

    /// <summary>
    /// Even race numbers turn the sign of the distance round. For race 4 the card stands at -450,
    /// the sign at -215 and the level icon at 235; for race 5 they change sides.
    /// </summary>
    static Element Aside(this Element element, Model<TrophyRoadStepViewModel> step, float distance) => element.At(Anchor.Center)
        .Sets(step.Get(m => m.RaceNumber % 2 == 0 ? -distance : distance), (RectTransform place, float x) => place.AnchoredPosition = new Vector2(x, 0));
}
