/*
 * Holds the goods, price and verdict of one checkout and carries the player's answer to it. The
 * constructor sets the price and commands, and injection adds the goods through ListGoods. Buy
 * closes the till when paid and otherwise sets Verdict, which makes the window swap its buttons
 * for an explanation; Cancel then leads out.
 */
using Brimlo.Native;
using Dova.Engine.Canvas2D;
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.Localization;
using Dova.Offers;
using Dova.UI.Rewards;
using Dova.VipOffer;
using Vell;

namespace Dova.Store;

public sealed class PracticeTillViewModel : ViewModel
{
    readonly Checkout checkout;
    readonly Action close;

    public PracticeTillViewModel(Checkout checkout, Action close)
    {
        (this.checkout, this.close) = (checkout, close);
        Price = new(Tuple.Create((float)checkout.Price, checkout.Currency));
        Buy = new(OnBuy);
        Cancel = new(OnCancel);
    }

    public ObservableCollection<Line> Goods { get; } = [];

    public ObservableVariable<Tuple<float, string>> Price { get; }

    /// <summary>Why a purchase that the player agreed to has brought nothing.</summary>
    public ObservableVariable<LocalizedString> Verdict { get; } = new(default(LocalizedString));

    public ObservableCommand Buy { get; }

    public ObservableCommand Cancel { get; }

    /// <summary>
    /// Called by the injector, as the constructor has no access to the store. First throws if no
    /// store item has the checkout's product id.
    /// </summary>
    [Inject]
    void ListGoods(StoreManager store, RewardContentViewModelFactory cards)
    {
        foreach (var reward in store.StoreItemsData.First(item => item.Id == checkout.ProductId).Definition.Rewards)
            if (Describe(reward, cards) is { } line)
                Goods.Add(line);
    }

    /// <summary>
    /// Null means that the reward gets no line. Rewards named here skip the card factory, whose
    /// cards serve for the rest: a currency shows its amount, other things their name. A VIP period
    /// counts whole days, so 36 hours would read as 1.
    /// </summary>
    static Line? Describe(IGameContent reward, RewardContentViewModelFactory cards) => reward switch
    {
        BundleOfferContent => null,
        NoAdsPurchaseReward => new(Sprite.Load("ui/icons/no-adverts"), Strings.Get("store.no-ads")),
        VipOfferContent vip => new(Sprite.Load("ui/icons/vip"), Strings.Get("vip.days", vip.Duration.ToTimeSpan().Days)),
        _ => cards.Create(reward) switch
        {
            CurrencyContentViewModel pile => new(pile.Icon.Value, Strings.Selected.Group(pile.Quantity.Value)),
            { } thing => new(thing.Icon.Value, thing.Name.Value.ToString()),
            null => null,
        },
    };

    /// <summary>
    /// Deferred also leaves the till open, so that the player learns why nothing has arrived yet.
    /// </summary>
    void OnBuy()
    {
        var outcome = checkout.Buy();
        if (outcome == PaymentOutcome.Paid)
            close();
        else
            Verdict.Value = outcome switch
            {
                PaymentOutcome.Deferred => "till.deferred",
                PaymentOutcome.NoConnection => "till.no-connection",
                _ => "till.failed",
            };
    }

    /// <summary>
    /// Serves the button beneath a verdict too, so the checkout can be cancelled after an attempt
    /// to buy.
    /// </summary>
    void OnCancel()
    {
        checkout.Cancel();
        close();
    }

    /// <summary>One of the goods.</summary>
    public sealed class Line(Sprite? icon, string caption) : ViewModel
    {
        public Sprite? Icon => icon;

        public string Caption => caption;
    }
}
