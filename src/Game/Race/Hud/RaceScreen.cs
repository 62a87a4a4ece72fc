using System.Numerics;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Inputs;
using Dova.Leaderboard;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Motion.MotionElements;
using static Dova.UI.Style.Kit;
using static Panto.ViewElements;

namespace Dova.UI;

/// <summary>
/// What the player reads while riding. The middle stays free for the road, and nothing but the nitro button catches a touch.
/// </summary>
public sealed class RaceScreen : Window<RaceScreenViewModel>, IRidingWindow
{
    const float RowHeight = 58;

    static readonly TextStyle PlaceStyle = Letters.Hero.Shaded(Tone.Of(0xFFF0A0, 0xFFAE1F)).Outlined(9, 9);
    static readonly TextStyle TotalStyle = Letters.Headline.Outlined(7, 6);
    static readonly TextStyle SpeedStyle = (Letters.Hero with { Size = 124 }).Outlined(7, 7);
    static readonly TextStyle UnitStyle = Letters.Label.In(Palette.Yellow).Outlined(5, 4);

    /// <summary>Without it the dark part of the bar is lost in a night sky.</summary>
    static readonly PlateStyle RimStyle = new(Palette.Well)
    {
        Radius = Metrics.SmallRadius, Depth = Depth.Low, Light = 0, Outline = 2.5f, OutlineColor = Palette.QuietText,
    };

    [ViewTemplate]
    static Element Build() => View<RaceScreen>(out var race)
    [
        Safe(Metrics.ScreenMargin)
        [
            Row(6, Anchor.BottomLeft).Named("Place").At(Anchor.TopLeft, 0, -46)
            [
                Text("1", PlaceStyle).Named("Number").Counts(race, nameof(RaceScreenViewModel.Place), punch: 0.3f)
                    .With<RichText>(text => text.PictureReserve = new Vector2(330, 510)),
                Row(0, padding: new Edges(0, 32, 0, 0)).Named("Total")
                    [Text("/", TotalStyle), Text("6", TotalStyle).Shows(race, nameof(RaceScreenViewModel.TotalPlaces))]
            ],
            Standings(race).At(Anchor.TopLeft, 46, 196).When(race, nameof(RaceScreenViewModel.IsLeaderboardVisible)),
            Way(race).At(Anchor.Top, 0, 20),
            Clock(race, nameof(RaceScreenViewModel.Time)).At(Anchor.TopRight, 0, 8),
            Gems(race).At(Anchor.TopRight, 0, 90).When(race, nameof(RaceScreenViewModel.ShowHardCurrency)),
            Row(70, Anchor.BottomRight).At(Anchor.BottomRight, 8, 20)
                [Speedometer(race), Nitro(race).When(race, nameof(RaceScreenViewModel.IsNitroAvailable))]
        ]
    ];

    static Element Gems(ViewModelComponent race) => Row(10, Anchor.Right).Named("Gems")
        .Of<CurrencyPanelHardItemWidgetViewModel>(race, nameof(RaceScreenViewModel.HardCurrencyWidget), out var gems)
        [Icon("gem", 58), Text("0", Letters.Value.Outlined(5, 4)).Counts(gems, nameof(CurrencyPanelHardItemWidgetViewModel.Quantity))];

    static Element Standings(ViewModelComponent race)
    {
        var rows = new Element("Rows").Size(380, 0).At(Anchor.TopLeft);
        var divider = Divider().At(Anchor.TopLeft).With<SlidingRow>().Get(out SlidingRow dividingRow);
        var standings = new Element("Leaderboard").Size(380, 0)
            .Of<LeaderboardViewModel>(race, nameof(RaceScreenViewModel.LeaderboardWidget), out var leaderboard)[rows, divider];
        rows.With<SlidingRows>(sliding => (sliding.lean, sliding.divider) = (Metrics.Slant, dividingRow));
        rows.With<CollectionItemViewModelComponentPicker>(picker =>
            picker.templates = [Rider<PlayerLeaderboardItemViewModel>(376, isPlayer: true), Rider<BotLeaderboardItemViewModel>(330)]);
        rows.With<TemplateCollectionBinder>(binder => binder.collection.To(leaderboard, nameof(LeaderboardViewModel.LeaderboardItems)));
        divider.FadesWith(leaderboard, nameof(LeaderboardViewModel.IsDividerVisible));
        return standings;
    }

    static ViewModelComponent Rider<T>(float width, bool isPlayer = false) where T : LeaderboardItemViewModel
    {
        ViewModelComponent rider = null!;
        Templates.Build(() => Build().Of<T>(out rider).With<SlidingRow>()
            .FadesWith(rider, nameof(LeaderboardItemViewModel.IsCollapsed), isInverted: true)
        [
            Text("1", Letters.Label.In(Ink())).At(Anchor.Left, 26).Counts(rider, nameof(LeaderboardItemViewModel.Place)),
            new Element("Portrait").Size(RowHeight * 1.19f, RowHeight).At(Anchor.Left, 62).With<Portrait>(portrait => portrait.HasFrame = false)
                .Pictures(rider, nameof(LeaderboardItemViewModel.Avatar)),
            Text("", Letters.Body.In(Ink()), Anchor.Left).Fitted(false, false).At(Anchor.Left, 152).Size(width - 176, RowHeight)
                .Shows(rider, nameof(LeaderboardItemViewModel.Name)),
            Icon("crown", 42).At(Anchor.TopLeft, -9, -19).FadesWith(rider, nameof(LeaderboardItemViewModel.IsLeader))
        ]);
        return rider;

        Element Build()
        {
            var fill = isPlayer ? ButtonColors.Primary.Face : Tone.Of(0x26327E, 0x141C4E);
            return Panel(new PlateStyle(fill) { Radius = Metrics.SmallRadius, Depth = Depth.Low, Light = isPlayer ? 0.8f : 0.5f })
                .Named(typeof(T).Name).At(Anchor.TopLeft).Size(width, RowHeight).With<RectTransform>(row => row.IsInFront = isPlayer);
        }

        Color Ink() => isPlayer ? Palette.InkOnBright : Palette.Text;
    }

    /// <summary>Riders are left out here.</summary>
    static Element Divider()
    {
        var divider = new Element("Divider").Size(80, 10);
        for (var i = 0; i < 3; i++)
            _ = divider[Panel(new PlateStyle(Palette.Text) { Radius = 2, Depth = Depth.Flat, Light = 0, Outline = 2.5f })
                .Named("Dash").At(Anchor.Left, 20 + i * 26).Size(18, 8)];
        return divider;
    }

    static Element Way(ViewModelComponent race) => Row(0, Anchor.Center).Named("Way")
    [
        Row(10, Anchor.Center, new Edges(22, 4)).Named("Level")
            .With<Plate>(plate => plate.Style = new PlateStyle(Tone.Of(0x32429F, 0x1A2460)) { Radius = 7, Depth = Depth.Low, Light = 0.55f })
            [
                Text("LEVEL", Letters.Caption.In(Palette.Text) with { Size = 30 }),
                Text("1", Letters.Caption.In(Palette.Text) with { Size = 30 }).Shows(race, nameof(RaceScreenViewModel.LevelNumber))
            ],
        // The player's face reaches beyond the ends of the bar.
        Row(padding: new Edges(58, 0, 0, 0))
        [
            Panel(RimStyle).Named("Rim").Free().Fill(new Edges(58, 0, 0, 0)),
            Bar(0, 680, 34, Style.Bar.Gold).Named("Progress").Fills(race, nameof(RaceScreenViewModel.Progress))[Riders(race)]
        ],
        Icon("race", 82)
    ];

    /// <summary>The player's face lies in front of the others.</summary>
    static Element Riders(ViewModelComponent race)
    {
        var player = Marker(74).Of<RiderProgressViewModel>(race, nameof(RaceScreenViewModel.Player), out var rider).MovesWith(rider)
            .Get(out WayBinder way);
        return Group("Riders")
        [
            Group("Rivals")
                .With<CollectionItemViewModelComponentPicker>(picker => picker.templates = [Rival()])
                .With<TemplateCollectionBinder>(binder => binder.collection.To(race, nameof(RaceScreenViewModel.Rivals)))
                .With<RidersOnTheWay>(riders => riders.player = way),
            player
        ];
    }

    static ViewModelComponent Rival()
    {
        ViewModelComponent rival = null!;
        Templates.Build(() => Marker(40).With<Portrait>(portrait => portrait.Frame = Palette.Text)
            .Of<RiderProgressViewModel>(out rival).MovesWith(rival));
        return rival;
    }

    static Element Marker(float size) => new Element("Rider").At(Anchor.Left).Size(size * 1.19f, size).With<Portrait>()
        .With<RectTransform>(face => face.Pivot = new Vector2(0.5f));

    static Element Speedometer(ViewModelComponent race) => new Element("Speed").Size(400, 250).Wants(400, 250)
    [
        new Element("Gauge").Along(Anchor.Bottom, 104).With<SpeedCells>().Fills(race, nameof(RaceScreenViewModel.NormalizedSpeed)),
        Row(14, Anchor.TopLeft).At(Anchor.BottomLeft, 16, 64)
        [
            Text("0", SpeedStyle).Named("Number").With<SpeedBinder>(binder => binder.speed.To(race, nameof(RaceScreenViewModel.Speed)))
                .With<RichText>(text => text.PictureReserve = new Vector2(310, 260)),
            Text("KM/H", UnitStyle).With<RichText>(text => text.Margin = new Edges(0, 0, 0, 30))
        ]
    ];

    static Element Nitro(ViewModelComponent race) => new Element("Nitro").Size(248, 248).Wants(248, 248)
        .Of<NitroViewModel>(race, nameof(RaceScreenViewModel.NitroWidget), out var nitro)
        .With<ChargeRing>()
        .Fills(nitro, nameof(NitroViewModel.Progress))
        .Clicks(nitro, nameof(NitroViewModel.Click))
        .With<Button>(button => button.IsNavigable = false)
        [
            Icon("glyph-nitro", 104).At(Anchor.Center).With<RectTransform>(icon => icon.AnchoredPosition = new(0, 12)),
            Price(nitro).At(Anchor.Bottom, 0, -14).FadesWith(nitro, nameof(NitroViewModel.ShowEarlyNitroUseIndicator))
        ];

    /// <summary>What it costs not to wait for a full charge.</summary>
    static Element Price(ViewModelComponent nitro) => Row(10, Anchor.Center, new Edges(28, 6)).Named("Price")
        .With<Plate>(plate => plate.Style = PlateStyle.Title)
        [
            Text("NOW", Letters.Body.In(Palette.InkOnBright)),
            Icon("nitro", 50),
            Text("1", Letters.Label.In(Palette.InkOnBright)).Counts(nitro, nameof(NitroViewModel.EarlyNitroActivationCost))
        ];
}
