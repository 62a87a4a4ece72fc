/*
 * Builds a still picture of a lobby out of the shared style kit and registers it as a template
 * under "UI/Lobby". Build places the blocks inside the safe margin, and the small methods below
 * each return one block or a repeated piece of one. Texts, numbers and bar lengths are all
 * literals, with no view model behind them, and the buttons are given no command.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI.Style;

/// <summary>A model for new screens, with made-up values: the street before a race. The game itself doesn't show it.</summary>
static class LobbyTemplate
{
    /// <summary>
    /// The with expression makes a changed copy, so the larger size stays here and Letters.Headline
    /// keeps its own.
    /// </summary>
    static readonly TextStyle LevelStyle = (Letters.Headline with { Size = 104 }).Outlined(7, 7);
    static readonly TextStyle PlaceStyle = Letters.Label.In(Palette.Yellow).Outlined(4, 4);
    static readonly TextStyle PromptStyle = Letters.Title.Outlined(7, 6);

    /// <summary>
    /// Registers a way to build the lobby, not a finished one: Build runs only when the lambda is
    /// called.
    /// </summary>
    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register() => Templates.Register("UI/Lobby", () => Build());

    /// <summary>
    /// Blocks hang on corners and edges, so each keeps its place when the screen's proportions
    /// change. The offsets of Level (134) and Offers (186) leave room for the profile and the
    /// currencies above them.
    /// </summary>
    static Element Build() => Group("Lobby")
    [
        Safe(Metrics.ScreenMargin)
        [
            Profile().At(Anchor.TopLeft),
            Row(28, Anchor.Right).Named("Currencies").At(Anchor.TopRight, 0, 0)
            [
                Counter("coin", "12 480"),
                Counter("gem", "346"),
                Counter("ticket", "3/5"),
                Counter("star", "27"),
                SquareButton("glyph-settings").Named("Settings")
            ],

            Column(Metrics.Gutter, Anchor.TopLeft).Named("Level").At(Anchor.TopLeft, 0, 134)
            [
                Column(-12, Anchor.TopLeft)[Text("LEVEL 12", LevelStyle), Text("SUNSET BOULEVARD", PlaceStyle)],
                League(),
                Power()
            ],

            Column(44, Anchor.TopRight).Named("Offers").At(Anchor.TopRight, 0, 186)
            [
                Row(20)[Offer("gift", "23:14:05", Tone.Of(0x7BE8B4, 0x159C86), "!"), Offer("vip", "VIP", Tone.Of(0xB594FF, 0x6A3CF0))],
                Row(20, padding: new Edges(0, 0, 40, 0))
                [
                    Offer("quests", "QUESTS", Tone.Of(0x7BEAFF, 0x1795DC), "3"),
                    Offer("no-adverts", "NO ADS", Tone.Of(0xFFD873, 0xFF8F1F))
                ]
            ],

            Prompt().At(Anchor.Bottom, 0, 150)
        ]
    ];

    /// <summary>
    /// The plate is Free and fills the row from behind, while the face and the names are laid out
    /// side by side. The button is added after the brackets because plate gets its value only when
    /// the children are built.
    /// </summary>
    static Element Profile() => Row(18, Anchor.Left, new Edges(0, 0, 30, 0)).Named("Profile").With<TouchArea>()
    [
        Panel(PlateStyle.Glass).Free().Fill(new Edges(50, 16, 0, 16)).Get(out Plate plate),
        Face("kit", 104)[Badge()],
        Column(-4, Anchor.Left)[Text("TURBO KIT", Letters.Label), Text("SILVER II", Letters.Caption)]
    ].With<Button>(button => button.TargetGraphic = plate).Clicks();

    /// <summary>
    /// The texts start at 152 to clear the icon, which is 132 wide and stands at -4, so ends near
    /// 128.
    /// </summary>
    static Element League() => Panel().Named("League").Wants(430, 126).With<Button>().Clicks()
    [
        Icon("league", 132).At(Anchor.Left, -4),
        Text("SILVER II", Letters.Label).At(Anchor.TopLeft, 152, 15),
        Row(6, Anchor.Right).At(Anchor.TopRight, 24, 19)[Icon("trophy", 34), Text("1240", Letters.Body)],
        Bar(0.7f, 270).At(Anchor.BottomRight, 26, 22)
    ];

    /// <summary>
    /// The bar's 0.76 and its mark at 0.83 are set by hand and don't follow the texts: 128 of 140
    /// would be about 0.91. Change them separately.
    /// </summary>
    static Element Power() => Panel().Named("Power").Wants(430, 172).With<Button>().Clicks()
    [
        Icon("power", 128).At(Anchor.Left, -2),
        Text("BIKE POWER", Letters.Caption).At(Anchor.TopLeft, 156, 17),
        Row(12, Anchor.Left).At(Anchor.Left, 146, 2)
        [
            Text("128", Letters.Title.In(Palette.Orange)),
            Text("/ 140", Letters.Label.In(Palette.QuietText))
        ],
        Bar(0.76f, 266, tone: Tone.Of(0xFFA768, 0xFF7A1A), mark: 0.83f).At(Anchor.BottomRight, 26, 22),
        SquareButton("glyph-upgrade", ButtonColors.Primary, 80).Named("Upgrade").At(Anchor.TopRight, -16, -2)
    ];

    /// <summary>
    /// The icon's name also names the element, so two offers with the same icon would share a name.
    /// Without an alert the last child is null and there is no badge, as with "vip"; "quests"
    /// passes "3" and gets one.
    /// </summary>
    static Element Offer(string icon, string caption, Tone fill, string? alert = null) =>
        Panel(new PlateStyle(fill) { Light = 0.7f, Outline = 3.5f, Burst = 0.13f }).Named(icon).Wants(176, 150).With<Button>().Clicks()
        [
            Icon(icon, 124).At(Anchor.Top, 4, -11),
            Tag(caption, new PlateStyle(Palette.Navy) { Radius = Metrics.SmallRadius, Depth = Depth.Flat, Light = 0.2f })
                .At(Anchor.Bottom, -8, -14),
            alert == null ? null : Badge(alert)
        ];

    /// <summary>
    /// The arrows mirror each other and grow stronger towards the text: 0.4, 0.7, 1, then 1, 0.7,
    /// 0.4. The negative gap pushes them into one another, and the text's own margin of 30 keeps
    /// them off the words.
    /// </summary>
    static Element Prompt() => Row(-14, Anchor.Center).Named("Prompt")
    [
        Arrow("glyph-previous", 0.4f), Arrow("glyph-previous", 0.7f), Arrow("glyph-previous", 1),
        Text("HOLD TO RACE", PromptStyle).With<RichText>(text => text.Margin = new Edges(30, 0)),
        Arrow("glyph-next", 1), Arrow("glyph-next", 0.7f), Arrow("glyph-next", 0.4f)
    ];

    /// <summary>
    /// Only the alpha changes, so a faint arrow keeps the same yellow.
    /// </summary>
    static Element Arrow(string icon, float opacity) => Icon(icon, 46, Palette.Yellow.WithAlpha(opacity));
}
