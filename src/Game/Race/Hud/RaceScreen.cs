using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.Inputs;
using Dova.Inventory;
using Dova.Leaderboard;
using Dova.Restrictions;
using Dova.UI.ItemsWidgets;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Motion.MotionElements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>
/// What the player reads while riding. The middle stays free for the road, and nothing but the nitro button catches a touch.
/// </summary>
public sealed partial class RaceScreen : Window<RaceScreenViewModel>, IRidingWindow
{
    const float RowHeight = 58;

    static readonly TextStyle PlaceStyle = Letters.Hero.Shaded(Tone.Of(0xFFF0A0, 0xFFAE1F)).Outlined(9, 9);
    static readonly TextStyle TotalStyle = Letters.Headline.Outlined(7, 6);
    static readonly TextStyle SpeedStyle = (Letters.Hero with { Size = 124 }).Outlined(7, 7);
    static readonly TextStyle LevelStyle = Letters.Caption.In(Palette.Text) with { Size = 30 };
    static readonly TextStyle UnitStyle = Letters.Label.In(Palette.Yellow).Outlined(5, 4);

    /// <summary>Without it the dark part of the bar is lost in a night sky.</summary>
    static readonly PlateStyle RimStyle = new(Palette.Well)
    {
        Radius = Metrics.SmallRadius, Depth = Depth.Low, Light = 0, Outline = 2.5f, OutlineColor = Palette.QuietText,
    };

    [ViewTemplate]
    static Element Build() => View<RaceScreen, RaceScreenViewModel>(out var race).With<RaceScreen>(ComeAfterTheMenu)
    [
        Group("Signs").With<RivalSigns>().Lists(race, m => m.Rivals, Loose<RiderProgressViewModel>(RivalSign.Create, (sign, _) => sign)),
        Safe(Metrics.ScreenMargin)
        [
            Row(6, Anchor.BottomLeft).Named("Place").At(Anchor.TopLeft, 0, -46)
            [
                Text("1", PlaceStyle).Named("Number").Counts(race.Get(m => m.Place), punch: 0.3f)
                    .With<RichText>(text => text.PictureReserve = new Vector2(330, 510)),
                Row(0, padding: new Edges(0, 32, 0, 0)).Named("Total")[Text("/", TotalStyle), Text(race.Get(m => m.TotalPlaces), TotalStyle)]
            ],
            Standings(race.Inside(m => m.LeaderboardWidget)).At(Anchor.TopLeft, 46, 196).Upright(0.35f).When(race, m => m.IsLeaderboardVisible),
            Way(race).At(Anchor.Top, 0, 20).Upright(0.6f),
            Clock(race.Get(m => m.Time)).At(Anchor.TopRight, 0, 8),
            Gems(race.Inside(m => m.HardCurrencyWidget)).At(Anchor.TopRight, 0, 90).When(race, m => m.ShowHardCurrency),
            DeviceText("start.prompt", Letters.Title.Outlined(7, 6)).Named("Throttle hint").At(Anchor.Top, 0, 270).FadesWith(race.Get(m => m.ShowThrottleHint)),
            TrickHint().At(Anchor.BottomLeft, 8, 20).FadesWith(race.Get(m => m.ShowTrickHint)),
            Row(70, Anchor.BottomRight).At(Anchor.BottomRight, 8, 20).Upright(0.6f)[Speedometer(race), Nitro(race).When(race, m => m.IsNitroAvailable)]
        ]
    ];

    static Element Gems(Model<ItemWidgetViewModel> gems) => Row(10, Anchor.Right).Named("Gems")
        [Icon("gem", 58), Text("0", Letters.Value.Outlined(5, 4)).Counts(gems.Get(m => m.Quantity))];

    static Element Standings(Model<LeaderboardViewModel> leaderboard)
    {
        var divider = Divider().At(Anchor.TopLeft).With<SlidingRow>().Get(out SlidingRow dividingRow).FadesWith(leaderboard.Get(m => m.IsDividerVisible));
        return new Element("Leaderboard").Size(380, 0)
        [
            new Element("Rows").Size(380, 0).At(Anchor.TopLeft)
                .With<SlidingRows>(sliding => (sliding.lean, sliding.divider) = (Metrics.Slant, dividingRow))
                .Lists(leaderboard, m => m.LeaderboardItems,
                    Rider<PlayerLeaderboardItemViewModel>(376, ButtonColors.Primary.Face, Palette.InkOnBright, isPlayer: true),
                    Rider<BotLeaderboardItemViewModel>(330, Tone.Of(0x26327E, 0x141C4E), Palette.Text)),
            divider
        ];
    }

    static ViewModelComponent Rider<T>(float width, Tone fill, Color ink, bool isPlayer = false) where T : LeaderboardItemViewModel => Loose<T>(
        () => Panel(new PlateStyle(fill) { Radius = Metrics.SmallRadius, Depth = Depth.Low, Light = isPlayer ? 0.8f : 0.5f }),
        (row, rider) => row.Named(typeof(T).Name).At(Anchor.TopLeft).Size(width, RowHeight).With<RectTransform>(plate => plate.IsInFront = isPlayer)
            .With<SlidingRow>().FadesWith(rider.Get(m => m.IsCollapsed), isInverted: true)
        [
            Text("1", Letters.Label.In(ink)).At(Anchor.Left, 26).Counts(rider.Get(m => m.Place)),
            new Element("Portrait").Size(RowHeight * 1.19f, RowHeight).At(Anchor.Left, 62).With<Portrait>(portrait => portrait.HasFrame = false)
                .Pictures(rider, m => m.Avatar!),
            Text(rider.Get(m => m.Name), Letters.Body.In(ink), Anchor.Left).Literal()
                .With<RichText>(name => name.SmallestSize = 12).Fitted(false, false).At(Anchor.Left, 152).Size(width - 176, RowHeight),
            Icon("crown", 42).At(Anchor.TopLeft, -9, -19).FadesWith(rider.Get(m => m.IsLeader))
        ]);

    /// <summary>The template of an item that finds its own place, with no layout around it.</summary>
    static ViewModelComponent Loose<T>(Func<Element> create, Func<Element, Model<T>, Element> bind) where T : class, IViewModel => Templates.Build(() =>
    {
        var item = create();
        return bind(item, new Model<T>(item.Object.AddComponent<ViewModelComponent>(model => model.expectedType = typeof(T))));
    }).GetComponent<ViewModelComponent>()!;

    /// <summary>Riders are left out here.</summary>
    static Element Divider()
    {
        var divider = new Element("Divider").Size(80, 10);
        for (var i = 0; i < 3; i++)
            _ = divider[Panel(new PlateStyle(Palette.Text) { Radius = 2, Depth = Depth.Flat, Light = 0, Outline = 2.5f })
                .Named("Dash").At(Anchor.Left, 20 + i * 26).Size(18, 8)];
        return divider;
    }

    static Element Way(Model<RaceScreenViewModel> race) => Row(0, Anchor.Center).Named("Way")
    [
        Row(10, Anchor.Center, new Edges(22, 4)).Named("Level")
            .On(new PlateStyle(Tone.Of(0x32429F, 0x1A2460)) { Radius = 7, Depth = Depth.Low, Light = 0.55f })
            [
                Text(race.Say("race.level", m => m.LevelNumber), LevelStyle).When(race, m => !m.IsChallenge.Value && m.Lap.Value == ""),
                Text("start.challenge", LevelStyle).When(race, m => m.IsChallenge.Value && m.Lap.Value == ""),
                Text(race.Say("race.lap", m => m.Lap), LevelStyle).When(race, m => m.Lap.Value != "")
            ],
        // The player's face reaches beyond the ends of the bar.
        Row(padding: new Edges(58, 0, 0, 0))
        [
            Panel(RimStyle).Named("Rim").Free().Fill(new Edges(58, 0, 0, 0)),
            Bar(race.Get(m => m.Progress), 680, 34, Style.Bar.Gold).Named("Progress")[Riders(race)]
        ],
        Icon("race", 82)
    ];

    /// <summary>Or the texts of both would lie over each other.</summary>
    static void ComeAfterTheMenu(RaceScreen screen)
    {
        const float menuFade = 0.2f;
        var wait = screen.Owner.AddComponent<WaitTransition>(transition => transition.time = new(useConstant: true, menuFade));
        var fade = screen.ShowTransition!;
        screen.ShowTransition = screen.Owner.AddComponent<SequentialTransition>(both => both.transitions = [wait, fade]);
    }

    /// <summary>The player's face lies in front of the others.</summary>
    static Element Riders(Model<RaceScreenViewModel> race)
    {
        var player = Follows(Marker(74), race.Inside(m => m.Player)).Get(out WayBinder way);
        return Group("Riders")
        [
            Group("Rivals").With<RidersOnTheWay>(riders => riders.player = way).Lists(race, m => m.Rivals,
                Loose<RiderProgressViewModel>(() => Marker(40).With<Portrait>(portrait => portrait.Frame = Palette.Text), Follows)),
            player
        ];
    }

    static Element Marker(float size) => new Element("Rider").At(Anchor.Left).Size(size * 1.19f, size).With<Portrait>()
        .With<RectTransform>(face => face.Pivot = new Vector2(0.5f));

    static Element Follows(Element marker, Model<RiderProgressViewModel> rider) =>
        marker.Pictures(rider, m => m.Avatar!).With<WayBinder>(way => rider.Get(m => m.Progress).Bind(way.progress));

    static Element Speedometer(Model<RaceScreenViewModel> race) => new Element("Speed").Size(400, 250).Wants(400, 250)
    [
        new Element("Gauge").Along(Anchor.Bottom, 104).With<SpeedCells>().Fills(race, m => m.SpeedOnGauge),
        Row(14, Anchor.TopLeft).At(Anchor.BottomLeft, 16, 64)
        [
            Text("0", SpeedStyle).Named("Number").With<SpeedBinder>(binder => race.Get(m => m.Speed).Bind(binder.speed))
                .With<RichText>(text => text.PictureReserve = new Vector2(310, 260)),
            Text("race.speed-unit", UnitStyle).With<RichText>(text => text.Margin = new Edges(0, 0, 0, 30))
        ]
    ];

    [ViewSample]
    static RaceScreenViewModel InAJump(NitroDataManager nitro, InventoryStorage inventory, RestrictionsProcessor restrictions)
    {
        CarIdentityData[] field = [.. ((string[])["Vex", "Mika", "Rider", "Otto"])
            .Select((name, i) => new CarIdentityData(i, isPlayer: i == 2) { Name = new(name), Avatar = new(Sprite.Load("ui/portraits/vex")) })];
        var (race, standings) = (new RaceScreenViewModel(), new RaceLeaderboardSystem());
        foreach (var rider in field)
        {
            standings.Items.Add(rider.IsPlayer ? new PlayerLeaderboardItemViewModel(rider) : new BotLeaderboardItemViewModel(rider));
            (standings.Items[^1].Place.Value, standings.Items[^1].IsLeader.Value) = (rider.Index + 1, rider.Index == 0);
        }
        race.LeaderboardWidget.Value = new LeaderboardViewModel(standings);
        race.Player.Value = new RiderProgressViewModel(field[2]) { Progress = { Value = race.Progress.Value = 0.6f } };
        race.NitroWidget.Value = new NitroViewModel(nitro, inventory, restrictions)
            { Progress = { Value = 0.6f }, ShowEarlyNitroUseIndicator = { Value = true } };
        (race.Place.Value, race.TotalPlaces.Value, race.LevelNumber.Value, race.Time.Value) = (3, 6, 12, 47.32f);
        (race.Speed.Value, race.SpeedOnGauge.Value, race.IsNitroAvailable.Value, race.ShowTrickHint.Value) = (43, 0.9f, true, true);
        return race;
    }
}
