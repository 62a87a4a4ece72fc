using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Components;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.TrophyRoad;

/// <summary>The road runs up the whole screen, under the head. A glowing trail shows how far the player has ridden on it.</summary>
public sealed class TrophyRoadScreen : Window<TrophyRoadScreenViewModel>, ICountersWindow
{
    const float TrailWidth = 36, BandHeight = 160;

    public CanvasGroup ground = null!;

    /// <summary>A fourth one would cover the title.</summary>
    public Counters? WantedCounters =>
        Counters.Coins | Counters.Gems | Counters.Stars | (ViewModel is { IsInteractable.Value: true } ? Counters.Store : Counters.None);

    [ViewTemplate]
    static Element Build() => View<TrophyRoadScreen, TrophyRoadScreenViewModel>(out var road)
    [
        Block(Palette.Well).With<Image>(image => image.RaycastTarget = true).With<CanvasGroup>().Get(out CanvasGroup ground),
        Road(road),
        Block(Palette.Navy).Named("Band").Along(Anchor.Top, BandHeight).With<Image>(band => band.RaycastTarget = true)
            [Block(Palette.Line).Along(Anchor.Bottom, 4)],
        Page("road.title").When(road, m => !m.IsInteractable.Value),
        // The keys begin on the road.
        Page(road, "road.title", m => m.Close).IsMain(false).When(road, m => m.IsInteractable),
        Safe(Metrics.ScreenMargin).When(road, m => m.IsInteractable)
        [
            Stack().Named("Banners").At(Anchor.BottomLeft).Lists(road, m => m.BottomLeaguesQueue, LeagueBanner.Build),
            Row(Gap.Normal, Anchor.Right).At(Anchor.BottomRight)[BackToPlayer(road), Help().When(road, m => m.Rating.Value < m.MaxRating.Value)]
        ]
    ]
    .With<TrophyRoadScreen>(screen => screen.ground = ground);

    /// <summary>The level rests while the road is there: its bare sky would flash through a ground that fades.</summary>
    protected override void OnShowing()
    {
        ground.IgnoreParentGroups = true;
        base.OnShowing();
    }

    /// <summary>Only the menu has the level awake again behind a road that goes.</summary>
    protected override void OnHiding()
    {
        ground.IgnoreParentGroups = ViewModel is not { IsInteractable.Value: true };
        base.OnHiding();
    }

    static Element Road(Model<TrophyRoadScreenViewModel> road)
    {
        var (best, ridden) = (Block(Palette.Cyan.WithAlpha(0.3f)).Named("Best"), Trail());
        var lane = new Element("Lane").Free().Between(new(0.5f, 0), new(0.5f, 1)).Size(TrailWidth, 0)[best, ridden];
        (lane.Rectangle.Pivot, lane.Rectangle.IsInFront) = (new Vector2(0.5f, 0), true);
        var (helmet, crown) = (Icon("helmet", 120), Icon("crown", 120));
        var rider = Column(-10, Anchor.Center).Named("Rider").At(Anchor.Top)
        [
            helmet,
            crown,
            Price("trophy", "0", Letters.Value.In(Palette.InkOnBright)).On(PlateStyle.Title).With<Row>(row => row.Padding = new Edges(18, 4, 24, 4))
                .Get(out RichText rating)
        ];
        rider.Rectangle.Pivot = new Vector2(0.5f, 0.36f);
        _ = ridden[rider];

        var belowBand = Group("In view").Fill(new Edges(0, 0, 0, BandHeight - 60));
        var leagues = Column(0, Anchor.Top).With<Column>(column => column.IsReversed = column.ExpandsWidth = true)
            .With<TrophyRoadProgressMarksLayoutGroup>(marks => marks.progressTransform = lane.Rectangle)
            .Get(out TrophyRoadProgressMarksLayoutGroup layout)
            .With<TrophyRoadItemsVisibilityChecker>(checker => checker.visibilityRect = belowBand.Rectangle)
            .Get(out TrophyRoadItemsVisibilityChecker items);
        var scroll = Scroll(leagues).Named("Road").Fill(new Edges(0, 0, 0, BandHeight))[lane]
            .Lists(road, m => m.Leagues, RoadRows.League).Get(out ScrollRect list);
        leagues.Along(Anchor.Bottom, 0).Fitted(width: false);
        list.OnValueChanged.Add(items, (checker, _) => checker.UpdateVisibility());
        var lookedAt = new Element("Looked at").At(Anchor.Bottom, 0, BandHeight)
            .With<ScrollViewModelOverlapSelector>(selector => selector.scrollRect = list)
            .With<ScrollViewModelOverlapSelectorBinder>(selector => road.Bind(selector.overlapItemChanged, m => m.BottomLeagueChanged));
        return Group("Road and view")
            .With<CanvasGroup>().Sets(road.Get(m => m.IsInteractable), (CanvasGroup group, bool isOn) => group.BlocksRaycasts = isOn)
            .With<TrophyRoadRatingProgressBar>(bar =>
            {
                (bar.progressLayout, bar.progressLabel, bar.fillArea) = (layout, rating, lane.Rectangle);
                (bar.progressOverflowDisableRoot, bar.progressOverflowEnableRoot) = (helmet, crown);
                (bar.currentProgressTransform, bar.maxProgressTransform) = (ridden.Rectangle, best.Rectangle);
                (bar.trophyRoadScrollRect, bar.viewport, bar.focusTarget) = (list, scroll.Rectangle, rider.Rectangle);
            })
            .With<TrophyRoadProgressBarBinder>(bar =>
            {
                road.Get(m => m.Rating).Bind(bar.rating);
                road.Get(m => m.MaxReachedRating).Bind(bar.maxReachedRating);
                road.Get(m => m.MaxRating).Bind(bar.maxRating);
                road.Get(m => m.FocusRating).Bind(bar.focusRating);
                road.Get(m => m.AnimateToRating).Bind(bar.animateToRating);
                road.Bind(bar.animateToRatingCompleted, m => m.AnimateToRatingCompleted);
                road.Bind(bar.visibilityDistanceUpdated, m => m.FocusVisibilityDistanceChanged);
            })
            [belowBand, scroll, lookedAt];
    }

    static Element Trail() => Block(Palette.Cyan.WithAlpha(0.3f)).Named("Ridden")
    [
        Block(Palette.Cyan.WithAlpha(0.18f)).Fill(new Edges(-14, 0)),
        Block(Palette.Cyan).Fill(new Edges(6, 0)),
        Block(Color.White).Fill(new Edges(15, 0))
    ];

    static Element BackToPlayer(Model<TrophyRoadScreenViewModel> road) => Button(ButtonColors.Primary, 200, 104).Named("Focus")
        .Clicks(road, m => m.Focus).When(road, m => m.ShowFocusButton).PopsUp()
    [
        Icon("helmet", 68),
        Icon("glyph-upgrade", 48, Palette.InkOnBright).Sets(road.Get(m => m.IsFocusPointUpper),
            (RectTransform arrow, bool isUp) => arrow.Transform.LocalEulerAngles = new Vector3(0, 0, isUp ? 0 : 180))
    ];

    static Element Help()
    {
        var place = new Element("Hint").Free().At(Anchor.TopRight).Size(0, 0)
            .With<HintMessageSpawner>(hint => (hint.hintTemplate, hint.hintMessage) = (Hint(), "road.help")).Get(out HintMessageSpawner spawner);
        var help = SquareButton("glyph-question", size: 104).Named("Help").With<Button>(button => button.OnClick.Add(spawner, hint => hint.Spawn()));
        place.Object.SetParent(help, keepWorldPose: false);
        return help;
    }

    static HintMessageBehaviour Hint() => Templates.Build(() => new Element("Hint").Size(0, 0)
        [
            Column(0, Anchor.Top, new Edges(Gap.Wide, Gap.Normal)).At(Anchor.BottomRight, 0, Gap.Normal).Size(560, 0).Fitted(width: false)
                .On(PlateStyle.PopUp).PopsUp(from: 0.7f)[Paragraph("").Get(out RichText text)]
        ]
        .With<HintMessageBehaviour>(hint => hint.text = text)).GetComponent<HintMessageBehaviour>()!;

    [ViewSample]
    static TrophyRoadScreenViewModel InSilver(TrophyRoadScreenViewModel screen, TrophyRoadDataManager road) => At(250, screen, road);

    [ViewSample]
    static TrophyRoadScreenViewModel AtTheEnd(TrophyRoadScreenViewModel screen, TrophyRoadDataManager road) => At(road.MaxRating, screen, road);

    static TrophyRoadScreenViewModel At(int rating, TrophyRoadScreenViewModel screen, TrophyRoadDataManager road)
    {
        road.Load(new() { TrophyRoad = { Rating = rating, MaxRating = rating, RewardsRating = rating } });
        screen.IsInteractable.Value = true;
        return screen;
    }
}
