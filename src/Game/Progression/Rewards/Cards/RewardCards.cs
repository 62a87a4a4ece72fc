using System.Linq.Expressions;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.UI.Components;
using Dova.UI.ItemFlow;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;
using static Vell.TypedElements;

namespace Dova.UI.Rewards;

/// <summary>How rewards look on any screen. A card of a currency also lets its icons fly when the reward is played.</summary>
public static class RewardCards
{
    const float Height = 230;

    /// <summary>The card of one reward, or nothing while there is none.</summary>
    public static Element RewardCard<T>(Model<T> model, Expression<Func<T, object?>> reward, float height = Height)
        where T : class, IViewModel => Stack().Named("Reward").Holds(model, reward, Cards(height));

    /// <summary>The screen stays until the reward has flown to its counters.</summary>
    public static Element WaitsForItems<T>(this Element view) where T : Widget, new() => view.With<T>(screen =>
    {
        var flight = view.Object.AddComponent<WaitTransition>(wait => wait.time = new(useConstant: true, ItemFlowElements.Seconds + 0.1f));
        var fade = screen.HideTransition!;
        screen.HideTransition = view.Object.AddComponent<SequentialTransition>(both => both.transitions = [flight, fade]);
    });

    /// <summary>A row of cards.</summary>
    public static Element RewardList<T>(Model<T> model, Expression<Func<T, object?>> rewards, float height = Height)
        where T : class, IViewModel => Row(Gap.Normal, Anchor.Center).Named("Rewards").Lists(model, rewards, Cards(height));

    /// <summary>A row of cards that shrinks when there are more than the width has room for.</summary>
    public static Element RewardList<T>(Model<T> model, Expression<Func<T, object?>> rewards, float height, float width)
        where T : class, IViewModel => new Element("Room").Wants(width, height)
            [RewardList(model, rewards, height).At(Anchor.Center).With<ShrinksToFit>()];

    /// <summary>A row of the currencies among the rewards, each as an icon and a number.</summary>
    public static Element RewardAmounts<T>(Model<T> model, Expression<Func<T, object?>> rewards, TextStyle style)
        where T : class, IViewModel => Row(Gap.Normal, Anchor.Center).Named("Amounts").Lists(model, rewards,
        RowFor<CurrencyContentViewModel>(reward => Price(reward.Get(m => m.Icon), reward.Get(m => m.Quantity), style).Flies(reward)),
        RowFor<RewardContentViewModel>(reward => Icon(reward.Get(m => m.Icon), style.Size * 1.25f)));

    /// <summary>The reward's icons spring up on this element and fly to their counter.</summary>
    public static Element Flies(this Element element, Model<CurrencyContentViewModel> reward) =>
        element.Flies(reward.Inside(m => m.RewardDropAnimation));

    static ViewModelComponent[] Cards(float height) =>
    [
        RowFor<CurrencyContentViewModel>(reward =>
            Card(reward.Get(m => m.Icon), reward.Get(m => m.Quantity), Tones.Gold, height * 0.92f, height).Flies(reward)
                .Sets(reward.Get(m => m.Type), (Plate plate, ItemType item) => plate.Style = PlateStyle.Card(ToneOf(item)))),
        RowFor<RewardContentViewModel>(reward => Panel(PlateStyle.Card(Tones.Mint)).Named("Card").Wants(height * 1.1f, height)
        [
            Icon(reward.Get(m => m.Icon), height * 0.66f).At(Anchor.Top, 3, height * 0.06f),
            Text(reward.Get(m => m.Name), Letters.Label.Outlined(4, 3)).Along(Anchor.Bottom, 50, 10)
                .With<RichText>(name => (name.Margin, name.SmallestSize) = (new Edges(Gap.Small, 0), 20))
        ]),
    ];

    static Tone ToneOf(ItemType item) => item switch
    {
        ItemType.HardCurrency => Tones.Pink,
        ItemType.NitroToken => Tones.Sky,
        ItemType.TicketCurrency => Tones.Blue,
        ItemType.StarCurrency => Tones.Violet,
        _ => Tones.Gold,
    };
}
