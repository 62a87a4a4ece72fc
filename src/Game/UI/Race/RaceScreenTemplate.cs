/*
 * Builds the element tree of the race screen and registers its factory under "UI/RaceScreen"
 * before the first scene. Build places the parts along the edges of a safe area; Riders, Track,
 * Gauge and Nitro each return one of them, with Rider and Rival for what repeats. Texts, places
 * and fill amounts are constants set while building, and nothing in this class changes them
 * afterwards.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Style;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>
/// What the player reads while riding. The middle stays free for the road, and nothing but the nitro button catches a touch.
/// </summary>
static class RaceScreenTemplate
{
    static readonly TextStyle Place = Letters.Hero.Shaded(Tone.Of(0xFFF0A0, 0xFFAE1F)).Outlined(9, 9);
    static readonly TextStyle Total = Letters.Headline.Outlined(7, 6);
    static readonly TextStyle Clock = Letters.Title.Outlined(6, 5);
    static readonly TextStyle Speed = (Letters.Hero with { Size = 124 }).Outlined(7, 7);
    static readonly TextStyle Unit = Letters.Label.In(Palette.Yellow).Outlined(5, 4);

    /// <summary>
    /// Hands over only the factory; the tree is made when that is invoked, anew each time.
    /// </summary>
    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register() => Templates.Register("UI/RaceScreen", () => Build());

    static Element Build() => Group("RaceScreen")
    [
        Safe(Metrics.ScreenMargin)
        [
            Row(6, Anchor.BottomLeft).Named("Place").At(Anchor.TopLeft, 0, -46)
            [
                Text("4", Place).Named("Number"),
                Text("/6", Total).Named("Total").With<RichText>(text => text.Margin = new Edges(0, 32, 0, 0))
            ],
            Riders().At(Anchor.TopLeft, 0, 196),
            Track().At(Anchor.Top, 0, 20),

            Column(12, Anchor.TopRight).Named("Numbers").At(Anchor.TopRight, 0, 8)
            [
                Row(14, Anchor.Right)
                [
                    Icon("glyph-clock", 46, Palette.Yellow)
                        .With<Outline>(line => (line.EffectColor, line.EffectDistance) = (Palette.Navy, new(4, 4))),
                    Text("0:47.32", Clock, Anchor.Right).Named("Time")
                ],
                Row(12, Anchor.Right)[Icon("gem", 58), Text("346", Letters.Value.Outlined(5, 4)).Named("Gems")]
            ],

            Gauge().At(Anchor.BottomRight, 330, 20),
            Nitro().At(Anchor.BottomRight, 16, 40)
        ]
    ];

    /// <summary>
    /// The indents fall from 46 over 30 and 15 to 0, so each row starts 15 or 16 units left of the
    /// one above. They belong to rows 58 high and 10 apart: whoever changes the height or the gap
    /// has to change them too, or the left edges no longer form one slanted line.
    /// </summary>
    static Element Riders() => Column(10, Anchor.TopLeft).Named("Leaderboard")
    [
        Rider(1, "VEX", "vex", 0xFFC531, 46),
        Rider(3, "MIKA", "mika", 0x5CE0C0, 30),
        Rider(4, "YOU", "kit", 0x2BB7E8, 15, isPlayer: true),
        Rider(5, "OTTO", "otto", 0xFF9A6B, 0)
    ];

    /// <summary>
    /// The lean is padding of the outer row, so it shifts the whole plate, and the contents keep
    /// their distances from the plate's edge. Only place 1 gets a crown; for the others that child
    /// is null.
    /// </summary>
    static Element Rider(int place, string name, string face, uint backdrop, float lean, bool isPlayer = false)
    {
        var ink = isPlayer ? Palette.InkOnBright : Palette.Text;
        // The rivals' plates let the road shine through, with opacities of 0.78 and 0.84. The
        // player's has the full face of a primary button, which is why the ink above changes with
        // it.
        var fill = isPlayer ? ButtonColors.Primary.Face : new Tone(Palette.Surface.WithAlpha(0.78f), Palette.Navy.WithAlpha(0.84f));
        return Row(0, padding: new Edges(lean, 0, 0, 0)).Named(name)
        [
            Panel(new PlateStyle(fill) { Radius = Metrics.SmallRadius, Depth = Depth.Low, Light = isPlayer ? 0.8f : 0.2f })
                .Wants(isPlayer ? 376 : 330, 58)
            [
                Text($"{place}", Letters.Label.In(ink)).At(Anchor.Left, 26),
                Face(face, 58, Color.Rgb(backdrop)).At(Anchor.Left, 62).With<Portrait>(portrait => portrait.HasFrame = false),
                Text(name, Letters.Body.In(ink)).At(Anchor.Left, 152),
                place == 1 ? Icon("crown", 42).At(Anchor.TopLeft, -9, -19) : null
            ]
        ];
    }

    /// <summary>
    /// The player's anchors repeat the bar's fill of 0.55, so both have to change together. The
    /// rivals agree with the list in Riders: vex and mika are ahead of 0.55, otto is behind.
    /// </summary>
    static Element Track() => Row(26, Anchor.Center).Named("Track")
    [
        Tag("LEVEL 12", new PlateStyle(Tone.Of(0x32429F, 0x1A2460)) { Radius = 7, Depth = Depth.Low, Light = 0.55f }),
        Bar(0.55f, 680, 34, Style.Bar.Gold).Named("Progress")
        [
            Rival("juno", 0xFF7FA8, 0.33f), Rival("otto", 0xFF9A6B, 0.42f), Rival("mika", 0x5CE0C0, 0.67f), Rival("vex", 0xFFC531, 0.86f),
            Face("kit", 74).Named("Player").Between(new(0.55f, 0.5f), new(0.55f, 0.5f)).Size(82, 74)
        ],
        Icon("race", 82)
    ];

    /// <summary>
    /// Both anchors are the same point, so the size alone decides how large the face is, and it
    /// keeps its part of the way at any bar width. On the bar of 680, 0.33 is about 224 units from
    /// the left.
    /// </summary>
    static Element Rival(string face, uint backdrop, float at) => Face(face, 50, Color.Rgb(backdrop))
        .Between(new(at, 0.5f), new(at, 0.5f)).Size(56, 50).With<Portrait>(portrait => portrait.Frame = Palette.Text);

    static Element Gauge() => new Element("Speed").Size(400, 250)
    [
        new Element("Gauge").Along(Anchor.Bottom, 104).With<SpeedCells>(cells => cells.FillAmount = 0.74f),
        Row(14, Anchor.TopLeft).At(Anchor.BottomLeft, 16, 64)
        [
            Text("186", Speed).Named("Number"),
            Text("KM/H", Unit).With<RichText>(text => text.Margin = new Edges(0, 0, 0, 30))
        ]
    ];

    /// <summary>
    /// The button is 248 wide and 16 from the right edge, so it ends 264 from that edge. The gauge
    /// begins at 330, which leaves 66 between them; a wider button uses that up.
    /// </summary>
    static Element Nitro() => new Element("Nitro").Size(248, 248).With<ChargeRing>(ring => ring.FillAmount = 0.65f).With<Button>()
    [
        Icon("glyph-nitro", 104, Palette.Cyan).At(Anchor.Center).With<RectTransform>(icon => icon.AnchoredPosition = new(0, 12)),
        Row(6, Anchor.Center, new Edges(26, 4)).Named("Early use").At(Anchor.Bottom, 0, -10)
            .With<Plate>(plate => plate.Style = new PlateStyle(ButtonColors.Primary.Face) { Radius = 10, Light = 0.8f, Outline = 4 })
            [Text("NOW", Letters.Body.In(Palette.InkOnBright)), Icon("nitro", 52), Text("1", Letters.Label.In(Palette.InkOnBright))]
    ];
}
