using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Components;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Challenge;

/// <summary>A poster for each challenge, above the main menu; those that are done stand below.</summary>
public sealed class ChallengesScreen : Window<ChallengesScreenViewModel>, ICountersWindow
{
    const float PosterWidth = 1500, MenuRoom = 110;

    public Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Tickets | Counters.Store;

    [ViewTemplate]
    static Element Build() => View<ChallengesScreen, ChallengesScreenViewModel>(out var challenges)
    [
        Curtain(),
        // After a challenge the keys are nowhere: whoever presses on would leave, or pay a ticket.
        Page(challenges, "challenge.title", m => m.Close).IsMain(false)
        [
            Scroll(Column(Gap.Wide, Anchor.Top, new Edges(0, Gap.Wide))).Fill(new Edges(0, MenuRoom, 0, 0))
                .With<KeysSetOut>().Sets(challenges.Get(m => m.IsAskedFor), (KeysSetOut keys, bool isAskedFor) => keys.Enabled = isAskedFor)
            [
                Column(Gap.Wide).Named("Available").Lists(challenges, m => m.AvailableChallenges, Poster),
                Text("challenge.none", Letters.Title).When(challenges, m => !m.IsAnyChallengeAvailable.Value),
                Column(Gap.Small).Named("Completed")[Section("challenge.completed", Palette.Success)]
                    .Lists(challenges, m => m.CompletedChallenges, Completed).When(challenges, m => m.IsAnyChallengeCompleted)
            ]
        ]
    ];

    static Element Poster(Model<ChallengeItemViewModel> challenge) => Row(Gap.Wide * 1.5f, Anchor.Left, new Edges(56, 40, 72, 40)).Named("Challenge")
        .Wants(PosterWidth, 640).On(PlateStyle.PopUp)
    [
        Panel(PlateStyle.Card(Tones.Pink)).Wants(560, 560)
        [
            Icon("challenge-track", 500).At(Anchor.Center),
            Text("?", (Letters.Hero with { Size = 230 }).Shaded(Tones.Gold).Outlined(12, 10)).At(Anchor.Center, -8, 24).Breathes()
        ],
        Column(Gap.Small, Anchor.Left).Grows()
        [
            Text(challenge.Get(m => m.Name), Letters.Headline.Outlined(7, 6), Anchor.Left).Grows(height: 110),
            Paragraph("challenge.text").Grows(),
            Section(challenge.Say("challenge.prize", m => m.RewardPlaces), Palette.Yellow),
            Row(Gap.Wide, Anchor.Left)
            [
                Price("coin", challenge.Get(m => m.SoftReward), Letters.Title).When(challenge, m => m.SoftReward.Value > 0),
                Price("star", challenge.Get(m => m.StarReward), Letters.Title).When(challenge, m => m.StarReward.Value > 0)
            ],
            Row(Gap.Normal, Anchor.Left, new Edges(0, 0, 0, Gap.Small))
            [
                Button(ButtonColors.Primary, 460, 130).Named("Enter").Clicks(challenge, m => m.TryStartCommand).IsCostly()
                [
                    Text("challenge.enter", ButtonColors.Primary.Write(Letters.Title)).With<RichText>(word => word.Margin = new Edges(Gap.Small, 0)),
                    Price("ticket", challenge.Get(m => m.EnterPrice), ButtonColors.Primary.Write(Letters.Title))
                        .When(challenge, m => m.EnterPrice.Value > 0)
                ],
                Price("glyph-clock", challenge.Say("time.days", m => m.DaysLeft, m => m.HoursLeft), Letters.Label).When(challenge, m => !m.IsInfinite)
            ]
        ]
    ];

    static Element Completed(Model<ChallengeItemViewModel> challenge) => Row(Gap.Normal, Anchor.Left, new Edges(Gap.Wide, 0))
        .Wants(PosterWidth, 100).On(PlateStyle.Panel)
        [Icon("challenge", 72), Text(challenge.Get(m => m.Name), Letters.Value, Anchor.Left).Grows(), Icon("glyph-check", 56, Palette.Success)];

    [ViewSample]
    static ChallengesScreenViewModel AsItOpens(ChallengesScreenViewModel challenges) => challenges;
}
