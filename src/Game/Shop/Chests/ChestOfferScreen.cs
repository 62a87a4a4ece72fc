using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.ItemFlow.ItemFlowElements;
using static Dova.UI.Style.Kit;

namespace Dova.ChestOffer;

public sealed class ChestOfferScreen : Window<ChestOfferScreenViewModel>, ICountersWindow
{
    const float Width = 420, Height = 520, ButtonWidth = 350;

    /// <summary>Who is told to pick a chest clicks on the chest.</summary>
    static readonly Edges AroundButton = new(-35, -26, -35, -374);

    public Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Tickets;

    [ViewTemplate]
    static Element Build() => View<ChestOfferScreen, ChestOfferScreenViewModel>(out var offer)
    [
        DistantLights.Curtain(),
        Confetti.Falling().When(offer, m => !m.IsFree.Value),
        Page("chest.title")
        [
            Column(Gap.Wide, Anchor.Center).At(Anchor.Center, 0, 70).GrowsWithScreen()
            [
                Row(Gap.Wide, Anchor.Center)
                [
                    Text("chest.pick", Letters.Value.Outlined(5, 4)).When(offer, m => m.IsFree),
                    Text("chest.more", Letters.Value.Outlined(5, 4)).When(offer, m => !m.IsFree.Value && m.AdvertSkips.Value == 0),
                    Text("chest.more-vip", Letters.Value.Outlined(5, 4)).When(offer, m => !m.IsFree.Value && m.AdvertSkips.Value > 0),
                    Prize(offer.Inside(m => m.MainPrize.Value as ChestCurrencyContentViewModel))
                        .When(offer, m => m.IsFree.Value && m.MainPrize.Value != null)
                ].Wants(-1, 84),
                Row(Gap.Wide, Anchor.Center).Named("Chests").Lists(offer, m => m.Chests, Chest)
            ],
            // Small until the free chest is open, not what Enter presses, and not where prizes before it have their button.
            Button("offer.not-now", ButtonColors.Neutral, 300, 96).At(Anchor.BottomLeft).Clicks(offer, m => m.Continue).IsWayOut().IsCostly()
                .When(offer, m => m.IsFree),
            Button("common.continue", ButtonColors.Primary, 440).At(Anchor.Bottom).Clicks(offer, m => m.Continue).IsWayOut().IsMain()
                .When(offer, m => !m.IsFree.Value)
        ]
    ];

    static Element Prize(Model<ChestCurrencyContentViewModel> prize) => Row(Gap.Small, Anchor.Center, new Edges(40, 10)).On(PlateStyle.Glass)
        [Text("chest.prize", Letters.Body.In(Palette.Yellow)), Price(prize.Get(m => m.Icon), prize.Get(m => m.Quantity))];

    static Element Chest(Model<ChestViewModel> chest)
    {
        var pile = chest.Inside(m => m.Content.Value as ChestCurrencyContentViewModel);
        return Panel(PlateStyle.Card(Tones.Blue)).Named("Chest").Wants(Width, Height)
            .Sets(chest.Get(m => m.IsOpened), (Plate plate, bool isOpened) => plate.Style = PlateStyle.Card(isOpened ? Tones.Gold : Tones.Blue))
            [
                Icon("chest", 290).At(Anchor.Center, 8, 60).Breathes().When(chest, m => !m.IsOpened.Value),
                Icon("chest-open", 290).At(Anchor.Center, 6, 30).PopsUp(from: 0.7f).When(chest, m => m.IsOpened),
                Row(Gap.Tight, Anchor.Center).At(Anchor.Center, 12, 150).PopsUp(from: 0, delay: 0.15f).When(chest, m => m.IsOpened)
                [
                    Icon(chest.Get(m => m.Content.Value.Icon.Value), 160),
                    Text(pile.Get(m => m.Quantity), Letters.Headline.Outlined(7, 6))
                ],
                Stack().At(Anchor.Bottom, -12, 26)
                [
                    Button("chest.open", ButtonColors.Free, ButtonWidth).Sounds("chest").Clicks(chest, m => m.FreeOpen).IsMain()
                        .When(chest, m => m.IsFree.Value && !m.IsOpened.Value)
                        [Group("Whole card").Free().Fill(AroundButton).With<TouchArea>()],
                    AdvertButton(chest.Inside(m => m.RewardedAdButton), "chest.open", ButtonWidth)
                        .When(chest, m => !m.IsFree.Value && !m.IsOpened.Value),
                    Button("chest.collect", ButtonColors.Primary, ButtonWidth).Clicks(chest, m => m.GrantReward)
                        .With<Button>(collect => collect.OnlyGives = true)
                        .When(chest, m => m.IsOpened.Value && !m.IsCollected.Value)
                ],
                Icon("glyph-check", 96, Palette.InkOnBright).At(Anchor.Bottom, -12, 36).PopsUp().When(chest, m => m.IsCollected),
                Flight(pile.Inside(m => m.RewardDropAnimation))
            ];
    }

    [ViewSample]
    static ChestOfferScreenViewModel WithOneOpened(ChestOfferScreenViewModel offer, ChestOfferDataManager chests)
    {
        offer.SetContent(chests.Config.Content[0]);
        offer.Chests[1].FreeOpen.Execute();
        return offer;
    }
}
