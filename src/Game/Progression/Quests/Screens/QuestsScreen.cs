/*
 * Lays out the quests window and binds it to QuestsScreenViewModel. Build makes the page once; its
 * list makes a Quest card for each item of Quests, and Ladder makes a Milestone for each item of
 * Milestones. From then on the bindings carry changes of state to the plates, bars and icons,
 * while clicks go back to the commands of the view models. Cards and prizes share the three looks
 * that StyleOf chooses from, so a quest and a milestone in the same state look alike.
 */
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.Engine.Tweening;
using Dova.UI;
using Dova.UI.Motion;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Quests;

/// <summary>The day's quests at the left; at the right the ladder of prizes that their points climb.</summary>
public sealed class QuestsScreen : Window<QuestsScreenViewModel>, ICountersWindow
{
    /// <summary>
    /// ListWidth holds two columns of cards, the gap between them and 40 for the grid's padding. A
    /// change to the columns or the padding in Build has to be made here too.
    /// </summary>
    const float CardWidth = 640, CardHeight = 126, LadderWidth = 440, Height = 860, ListWidth = CardWidth * 2 + Gap.Small + 40;

    /// <summary>
    /// Static fields are initialised in the order of the text, so Open must stay above Due and
    /// Done, which copy it.
    /// </summary>
    static readonly PlateStyle Open = PlateStyle.Panel with { Fill = Tone.Of(0x2C3A8C, 0x1A2460), Depth = Depth.Low };
    static readonly PlateStyle Due = Open with { Fill = Tone.Of(0x137D69, 0x0E6F78), Light = 0.7f, Outline = 3, OutlineColor = Palette.Success };
    static readonly PlateStyle Done = Open with { Fill = Tones.Night, Depth = Depth.Flat, Light = 0.1f };

    public Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Stars;

    /// <summary>
    /// The one FocusItem drives both binders of the list, the scroll's and the selection's, so that
    /// they follow the same card.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<QuestsScreen, QuestsScreenViewModel>(out var day)
    [
        Curtain(),
        Block(Palette.Well.WithAlpha(0.6f)),
        Page(day, "quests.title", m => m.Close)
        [
            Scroll(Grid(CardWidth, CardHeight, Gap.Small, columns: 2).With<Grid>(grid => grid.Padding = new Edges(20, 12)))
                .Size(ListWidth, Height).At(Anchor.Left).Upright(1, place: upright => upright.At(Anchor.Top))
                .Lists(day, m => m.Quests, Quest)
                .With<ScrollRectBinder>(list => day.Any(m => m.FocusItem).Bind(list.focusItem))
                .With<SelectItemBinder>(list => day.Any(m => m.FocusItem).Bind(list.item)),
            Ladder(day).At(Anchor.Right).Upright(1, 0.47f, upright => upright.At(Anchor.Bottom))
        ]
    ];

    /// <summary>
    /// A card has three states. While open it shows its price; once complete and unclaimed, the
    /// price and the claim tag; once claimed, the check mark alone, and the card is faded. Events
    /// may run past the target, so both the bar and the count are capped here: 12 of 10 fills the
    /// bar to 1 and reads as 10 of 10. ShareOf itself isn't capped.
    /// </summary>
    static Element Quest(Model<QuestViewModel> quest) => Row(Gap.Small, Anchor.Left, new Edges(28, 0, 26, 0)).Named("Quest").On(Open)
        .Sets(quest.Get(m => StyleOf(m.IsComplete.Value, m.IsClaimed.Value)), (Plate plate, PlateStyle style) => plate.Style = style)
        .Sounds().With<Button>().Clicks(quest, m => m.Click).FadedBy(quest.Get(m => m.IsClaimed))
        .Sets(quest.Get(m => m.IsComplete.Value && !m.IsClaimed.Value), (Button card, bool isDue) => card.OnlyGives = isDue)
    [
        Icon(quest.Get(m => Sprite.Load("ui/icons/" + IconOf(m.Type))), 76),
        Column(Gap.Tight, Anchor.Left).Grows()
        [
            Text(quest.Get(m => m.Title), Letters.Body, Anchor.Left).Named("Title").Grows(height: 42).With<RichText>(title => title.SmallestSize = 20),
            Row(Gap.Small, Anchor.Left)
            [
                Bar(quest.Get(m => Math.Min(1, m.ShareOf(m.EventsOccuredCount.Value))), 170, 24),
                Text(quest.Say("quests.count", m => Math.Min(m.EventsOccuredCount.Value, m.TotalEventsToComplete), m => m.TotalEventsToComplete),
                    Letters.Caption.In(Palette.Text)).Named("Count")
            ]
        ],
        Column(2, Anchor.Center).Wants(116)
        [
            Price("quest-point", quest.Get(m => m.RewardPoints), Letters.Label).When(quest, m => !m.IsClaimed.Value),
            Tag("common.claim", PlateStyle.Title with { Outline = 0, Radius = 7, Depth = Depth.Low }, Palette.InkOnBright)
                // The word is longer in other languages, and the row ends here.
                .With<Row>(tag => tag.Padding = new Edges(12, 4)).Breathes()
                .When(quest, m => m.IsComplete.Value && !m.IsClaimed.Value),
            Icon("glyph-check", 64, Palette.Success).When(quest, m => m.IsClaimed)
        ]
    ];

    /// <summary>
    /// The points swell to 1.25 and back when the view model raises PlayClaimAnimation. The first
    /// loop goes out and the second returns, so an even number of loops leaves the text at its own
    /// size. Restart begins the punch again if another claim comes while it still runs.
    /// </summary>
    static Element Ladder(Model<QuestsScreenViewModel> day) => Column(Gap.Small, Anchor.Top, new Edges(30, 22)).Named("Ladder")
        .Wants(LadderWidth, Height - 24).On(PlateStyle.Panel with { Slant = 0, Radius = Metrics.LargeRadius })
    [
        Price("quest-point", day.Say("quests.count", m => m.CurrentPoints, m => m.TotalPoints), Letters.Title).Named("Points")
            .With<TweenAnimation>(punch =>
                (punch.End, punch.Duration, punch.Loops, punch.IsBackAndForth, punch.IsUnscaled) = (new(1.25f), 0.12f, 2, true, true))
            .Answers(day, m => m.PlayClaimAnimation, (TweenAnimation punch) => punch.Restart()),
        Column().Named("Milestones").Lists(day, m => m.Milestones, Milestone),
        Rule(),
        Text("quests.renewed", Letters.Caption),
        Countdown(day.Get(m => m.ResetTime), Letters.Label.In(Palette.Yellow))
    ];

    /// <summary>
    /// The bar is filled by moving the top anchor of its inner block: a Progress of 0.5 puts it
    /// halfway up. As the milestones are listed highest first and each bar starts at the threshold
    /// below, the bars read upwards as one ladder. The prize's plate takes its whole style from
    /// StyleOf at each change, so the slant and burst have to be put on again every time.
    /// </summary>
    static Element Milestone(Model<QuestsMilestoneViewModel> milestone) => new Element("Milestone").Wants(LadderWidth - 60, 186)
    [
        Block(Palette.Well).Along(Anchor.Left, 22, 27)
        [
            Block(Palette.Cyan).Sets(milestone.Get(m => m.Progress), (RectTransform fill, float part) => fill.AnchorMax = new Vector2(1, part))
        ],
        Row(0, Anchor.Center).Named("Points").At(Anchor.TopLeft).Unfitted().Size(76, 52).On(PlateStyle.Badge with { Fill = Tones.Night })
            .Sets(milestone.Get(m => m.IsCompleted), (Plate plate, bool isReached) =>
                plate.Style = plate.Style with { Fill = isReached ? Tones.Sky : Tones.Night })
            [Text(milestone.Get(m => m.Points), Letters.Body.Outlined(3))],
        Column(0, Anchor.Center).Named("Prize").Fill(new Edges(96, Gap.Small, 0, 0)).On(Open)
            .Sounds().With<Button>().Clicks(milestone, m => m.Click)
            .Sets(milestone.Get(m => StyleOf(m.IsCompleted.Value, m.IsClaimed.Value)), (Plate plate, PlateStyle style) =>
                plate.Style = style with { Slant = Metrics.TallSlant, Burst = 0.14f })
            .FadedBy(milestone.Get(m => m.IsClaimed))
        [
            Icon(milestone.Get(m => Sprite.Load(m is QuestsLastMilestoneViewModel ? "ui/icons/chest" : "ui/icons/gift")), 104),
            RewardCards.RewardAmounts(milestone, m => m.Rewards, Letters.Label),
            Alert(milestone.Get(m => m.IsCompleted.Value && !m.IsClaimed.Value)).Breathes(),
            Icon("glyph-check", 56, Palette.Success).Free().At(Anchor.TopRight, 12, 8).When(milestone, m => m.IsClaimed)
        ]
    ];

    /// <summary>
    /// Claimed is tested first, because a claimed item is as a rule completed too and would
    /// otherwise look due.
    /// </summary>
    static PlateStyle StyleOf(bool isCompleted, bool isClaimed) => isClaimed ? Done : isCompleted ? Due : Open;

    /// <summary>
    /// The result is appended to "ui/icons/", so each name must match a sprite there. Types without
    /// an arm of their own, such as TakeStoreFreeReward and WatchAdForGems, get the gem.
    /// </summary>
    static string IconOf(QuestType type) => type switch
    {
        QuestType.FinishRace => "race",
        QuestType.WinRace => "trophy",
        QuestType.HitOpponent => "quest-hit",
        QuestType.TravelDistance => "quest-road",
        QuestType.UseBoostPad => "quest-pad",
        QuestType.DoTrick => "quest-trick",
        QuestType.UseNitro => "nitro",
        QuestType.WithoutCrash => "league",
        QuestType.UpgradeVehicle => "garage",
        QuestType.WardrobeChange => "helmet",
        QuestType.OpenTheGame => "quests",
        QuestType.Purchase => "store",
        _ => "gem",
    };

    [ViewSample]
    static void InTheAfternoon(QuestsScreenViewModel day, QuestsDataManager data, QuestsSystem system, IReadOnlyList<IQuestTracker> trackers)
    {
        // Events go through the trackers, as in play, and a quest whose type has no
        // BaseQuestTracker gets none. Indexes 1, 2 and 5 are sent 9/9 of their target, the others
        // (index % 7 + 1) / 9 of it in whole numbers: index 3 with a target of 10 is sent 40 / 9 =
        // 4.
        foreach (var (index, quest) in data.Quests.Index())
            trackers.OfType<BaseQuestTracker>().FirstOrDefault(tracker => tracker.Type == quest.Config.Type)
                ?.FireEvent(quest.Config.TotalEventsCount * (index is 1 or 2 or 5 ? 9 : index % 7 + 1) / 9);
        // Index 5 isn't among these, so a quest that was sent its whole target is left to show the
        // claim tag.
        foreach (var quest in data.Quests.Take(3))
            system.ClaimQuest(quest);
    }
}
