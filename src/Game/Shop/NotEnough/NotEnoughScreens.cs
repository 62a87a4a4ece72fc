using Dova.Engine.Interface;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.ItemFlow.ItemFlowElements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

public sealed class NotEnoughMoneyScreen : Window<NotEnoughMoneyScreenViewModel>, ICountersWindow
{
    public Counters? WantedCounters => null;

    [ViewTemplate]
    static Element Build() => View<NotEnoughMoneyScreen, NotEnoughMoneyScreenViewModel>(out var lack)
    [
        Shortage.Build(lack, "coin", "shortage.coins.title", "shortage.coins.text")
        [
            Row(Gap.Normal, Anchor.Center).When(lack, m => m.IsAdPlacementAvailable)
            [
                Price("coin", lack.Get(m => m.AdReward)),
                AdvertButton(lack.Inside(m => m.RewardedAdButton), "store.get")
            ],
            Shortage.WaysOn(lack),
            Flight(lack.Inside(m => m.RewardDropAnimation))
        ]
    ];

    [ViewSample]
    static void WithAnAdvert(NotEnoughMoneyScreenViewModel lack) => (lack.IsAdPlacementAvailable.Value, lack.AdReward.Value) = (true, 200);
}

public sealed class NotEnoughStarsScreen : Window<NotEnoughStarsScreenViewModel>, ICountersWindow
{
    public Counters? WantedCounters => null;

    [ViewTemplate]
    static Element Build() => View<NotEnoughStarsScreen, NotEnoughStarsScreenViewModel>(out var lack)
        [Shortage.Build(lack, "star", "shortage.stars.title", "shortage.stars.text")[Shortage.WaysOn(lack)]];

    [ViewSample]
    static void AsItOpens(NotEnoughStarsScreenViewModel lack) { }
}

/// <summary>Tickets aren't sold, so it has no way to the store.</summary>
public sealed class NotEnoughTicketsScreen : Window<NotEnoughTicketsScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<NotEnoughTicketsScreen, NotEnoughTicketsScreenViewModel>(out var lack)
    [
        Shortage.Build(lack, "ticket", "shortage.tickets.title", lack.Say("shortage.tickets.text", m => m.MinutesPerTicket))
            [Button("common.ok", ButtonColors.Primary).Clicks(lack, m => m.Return).IsMain()]
    ];

    [ViewSample]
    static void AsItOpens(NotEnoughTicketsScreenViewModel lack) { }
}

static class Shortage
{
    /// <summary>What is lacking and how it is earned. The buttons follow in brackets.</summary>
    public static Element Build<T>(Model<T> lack, Symbol currency, Words title, Words advice) where T : NotEnoughScreenViewModel, new() =>
        PopUp(lack, title, m => m.Return)[Icon(currency, 200).PopsUp(), Paragraph(advice, Anchor.Top).Wants(780, 72)];

    public static Element WaysOn<T>(Model<T> lack) where T : NotEnoughScreenViewModel => Row(Gap.Normal, Anchor.Center)
    [
        Button("common.ok", ButtonColors.Neutral).Clicks(lack, m => m.Return).IsMain(),
        Button("store", "store.title", ButtonColors.Primary).Clicks(lack, m => m.GoToShop)
    ];
}
