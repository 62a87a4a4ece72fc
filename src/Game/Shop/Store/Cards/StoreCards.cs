/*
 * Builds the store's tiles as element trees bound to their view models, so that a tile follows its
 * card without being rebuilt. Goods, NoAds and NoAdsBundle put their content on a common Tile and
 * end in Buy, which shows the button that fits the item's main price. FreeGems makes its two tiles
 * from one offer model instead. A press in Buy only runs the card's SubmitPurchase command, and
 * the purchase is left to whoever listens to the card.
 */
using System.Linq.Expressions;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Interface;
using Dova.FreeGemsOffer;
using Dova.Inventory;
using Dova.Store;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.ItemFlow.ItemFlowElements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>The tiles of the store: the goods, how many, and the button that pays.</summary>
static class StoreCards
{
    public const float Width = 272, Height = 326;

    const float ButtonWidth = Width - 30, ButtonHeight = 104;

    static readonly TextStyle AmountStyle = Letters.Value.Outlined(5, 4);
    static readonly PlateStyle Dark = PlateStyle.Glass with { Depth = Depth.Flat };

    /// <summary>
    /// The pile gets one row more than the quantity's number: ExtraSmall is 0 and gives 1 row,
    /// DoubleExtraLarge is 5 and gives 6, the most that Pile has copies for, so a bigger size needs
    /// more rows there too. Without a card the icon is null and Pile hides its copies. The button
    /// and the countdown share the bottom of the tile and so depend on opposite values of IsReady.
    /// </summary>
    public static Element Goods(Model<InventoryStoreItemViewModel> card) => Tile(Tones.Blue).Is(card)
        .Sets(card.Get(m => ToneOf(m)), (Plate plate, Tone tone) => plate.Style = PlateStyle.Card(tone))
        [
            Heap().Sets(card.Get<InventoryStoreItemViewModel?>(m => m), (Pile pile, InventoryStoreItemViewModel? item) =>
                pile.Show(item?.Goods.Icon.Value, (int)(item?.ItemData.Quantity ?? 0) + 1)),
            Amount(card.Get(m => m.Amount)),
            Foot()[Buy(card, ButtonWidth, ButtonHeight)].When(card, m => m.IsReady),
            Waiting(card.Get(m => m.CooldownTimer)).When(card, m => !m.IsReady.Value),
            Corner(card.Say("store.left", m => m.MaxAdsCount.Value - m.WatchedAdsCount.Value))
                .When(card, m => m.IsAdsPriced && m.IsReady.Value),
            Saving(card),
            Flight(card.Inside(m => m.RewardDropAnimation))
        ];

    public static Element NoAds(Model<AdsItemViewModel> card) => Tile(Tones.Mint).Is(card)
    [
        Icon("no-adverts", 136).At(Anchor.Top, 6, 20),
        Text("store.no-ads", Letters.Label.Outlined(5, 4)).At(Anchor.Top, 0, 154),
        Foot()[Buy(card, ButtonWidth, ButtonHeight)],
        Saving(card)
    ];

    /// <summary>
    /// StoreItemViewModelFactory makes this view model only for a no-adverts item with extra
    /// rewards; one without them gets the model that NoAds takes.
    /// </summary>
    public static Element NoAdsBundle(Model<BundleAdsItemViewModel> card) => Tile(Tones.Mint).Is(card)
    [
        Icon("no-adverts", 136).At(Anchor.Top, 6, 20),
        Row(Gap.Tight, Anchor.Center).At(Anchor.Top, 0, 158)
        [
            Price("coin", card.Get(m => m.SoftAmount), Letters.Body.Outlined(4, 3)),
            Price("nitro", card.Get(m => m.NitroAmount), Letters.Body.Outlined(4, 3))
        ],
        Foot()[Buy(card, ButtonWidth, ButtonHeight)],
        Saving(card)
    ];

    /// <summary>The gems of the day in two tiles: for nothing, and for an advert.</summary>
    public static Element FreeGems(Model<FreeGemsOfferPresentationModel> gems) => Column(Gap.Normal)
    [
        FreeTile(gems, Tones.Sky, m => m.IsFree.Value).Named("free_gems")
        [
            Foot()[Button("common.free", ButtonColors.Free, ButtonWidth, ButtonHeight).Clicks(gems, m => m.Click)].When(gems, m => m.IsFree),
            Alert(gems.Get(m => m.IsFree)),
            Flight(gems.Inside(m => m.RewardDropAnimation))
        ],
        FreeTile(gems, Tones.Gold, m => m.AvailableAdsCounter.Value > 0).Named("free_gems_ad")
        [
            Foot()[AdvertButton(gems.Inside(m => m.RewardedAdButton), "store.get", ButtonWidth, ButtonHeight)]
                .When(gems, m => m.AvailableAdsCounter.Value > 0),
            Corner(gems.Say("store.left", m => m.AvailableAdsCounter)).When(gems, m => m.AvailableAdsCounter.Value > 0)
        ]
    ];

    /// <summary>The button for an item's main price, whatever that is paid with.</summary>
    public static Element Buy<T>(Model<T> card, float width, float height) where T : StoreItemViewModel => Stack().Named("Buy")
        .Answers(card, m => m.PurchaseFinishedSuccessfully, (RectTransform _) => Assets.Require<SoundEvent>("audio/effects/purchase").Play())
    [
        RealPriceButton(card.Get(m => m.Price), width, height).Clicks(card, m => m.SubmitPurchase).UsableWhen(card.Get(m => m.IsInteractable))
            .When(card, m => m.ItemData.PriceCurrency == PriceCurrency.Real),
        AdvertFace(card.Inside(m => m.RewardedAdButton), "store.get", width, height).Clicks(card, m => m.SubmitPurchase)
            .When(card, m => m.ItemData.PriceCurrency == PriceCurrency.Ads),
        PriceButton(card.Get(m => m.Wallet!.Icon.Value), card.Get(m => (int)m.ItemData.Price),
                card.Get(m => m.Wallet!.Data!.Quantity.Value >= (int)m.ItemData.Price), width, height)
            .Clicks(card, m => m.SubmitPurchase).UsableWhen(card.Get(m => m.IsInteractable))
            .When(card, m => m.Wallet != null)
    ];

    /// <summary>Named after its item, for logs and scripts.</summary>
    public static Element Is<T>(this Element tile, Model<T> card) where T : StoreItemViewModel =>
        tile.Sets(card.Get<string?>(m => m.ItemData.Id), (RectTransform own, string? id) => own.Owner.Name = id ?? "Card");

    /// <summary>
    /// The advert price is asked first, so gems sold for adverts are gold and not violet. Goods
    /// without data fall through to blue.
    /// </summary>
    static Tone ToneOf(InventoryStoreItemViewModel card) => card.IsAdsPriced ? Tones.Gold : card.Goods.Data?.Type switch
    {
        ItemType.HardCurrency => Tones.Violet,
        ItemType.StarCurrency => Tones.Pink,
        _ => Tones.Blue,
    };

    /// <summary>
    /// What both free tiles share; FreeGems adds the buttons. The countdown shows on the inverse of
    /// isLeft, while FreeGems states the button's condition again, so the two must stay equal, or
    /// button and countdown would overlap or both be missing.
    /// </summary>
    static Element FreeTile(Model<FreeGemsOfferPresentationModel> gems, Tone fill,
        Expression<Func<FreeGemsOfferPresentationModel, bool>> isLeft) => Tile(fill)
        [
            Icon("gem", 120).At(Anchor.Top, 6, 28),
            Amount(gems.Get(m => m.GemsReward)),
            Waiting(gems.Get(m => m.CooldownTimer)).When(gems.Get(isLeft), isInverted: true)
        ];

    static Element Tile(Tone fill) => Panel(PlateStyle.Card(fill)).Size(Width, Height).Wants(Width, Height).PopsIntoView();

    /// <summary>
    /// The area is 272 - 60 = 212 wide and 142 high. Pile.Show reads it back from the rectangle to
    /// scale its copies.
    /// </summary>
    static Element Heap() => Pile.Build(Width - 60, 142).At(Anchor.Top, 6, 16);

    static Element Amount(Words amount) => Text(amount, AmountStyle).Named("Amount").At(Anchor.Top, 0, 148);

    static Element Foot() => Stack().At(Anchor.Bottom, -5, 14);

    /// <summary>
    /// Stands in for the button at nearly the same spot, 104 - 16 = 88 high, so show it only while
    /// Foot is hidden.
    /// </summary>
    static Element Waiting(Bound<float> seconds) => Panel(Dark).Size(ButtonWidth, ButtonHeight - 16).At(Anchor.Bottom, -5, 20)
        [Countdown(seconds, Letters.Label.In(Palette.QuietText)).At(Anchor.Center)];

    static Element Corner(Words text) => Tag(text).At(Anchor.TopRight, -8, -12);

    /// <summary>
    /// Tied to a discount above 0, as an item at full price would otherwise carry a tag for 0
    /// percent.
    /// </summary>
    static Element Saving<T>(Model<T> card) where T : StoreItemViewModel =>
        Corner(card.Say("store.discount", m => m.Discount)).When(card, m => m.Discount.Value > 0);
}
