/*
 * Draws the VIP card that the store's shelf and the offer window share, bound to a
 * VipOfferViewModel: the title with a countdown while VIP is active, two perks, and a row with one
 * buy button for each entry of Offers. Since both places use it, a change of size or layout here
 * shows in both.
 */
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.VipOffer;

/// <summary>What VIP gives, and a button for each length of it.</summary>
static class VipCard
{
    const float Width = 800;

    /// <summary>
    /// The height equals that of a two-row grid of store cards, so the card lines up with its
    /// neighbours on the shelf.
    /// </summary>
    public static Element Build(Model<VipOfferViewModel> vip) => Panel(PlateStyle.Card(Tone.Of(0xFF7FB0, 0x6A1FB8))).Named("VIP")
        .Wants(Width, StoreCards.Height * 2 + Gap.Normal)
        [
            Row(Gap.Normal, Anchor.Center).At(Anchor.Top, 10, 28)
            [
                Icon("vip", 200),
                Column(0, Anchor.Left)
                [
                    Text("vip.title", Letters.Headline.Outlined(7, 6)),
                    Row(Gap.Small).When(vip, m => m.IsActive)
                        [Tag("vip.active", PlateStyle.Glass), Countdown(vip.Get(m => m.ExpirationTimer), Letters.Label.Outlined(4, 3))]
                ]
            ],
            Column(Gap.Small).At(Anchor.Top, 4, 244)
            [
                Perk(Icon("glyph-advert", 60, Palette.Yellow), vip.Say("vip.skips", m => m.AdSkipCount)),
                Perk(Icon("nitro", 60), vip.Say("vip.nitro", m => m.NitroBonusPercent))
            ],
            Row(Gap.Tight, Anchor.Center).At(Anchor.Bottom, -14, 28).Lists(vip, m => m.Offers, Length)
        ];

    /// <summary>
    /// The width follows the card's: 800 - 110 = 690, leaving a margin at the sides.
    /// </summary>
    static Element Perk(Element icon, Words text) => Row(Gap.Small, Anchor.Left, new Edges(36, 0)).Unfitted().Wants(Width - 110, 84)
        .On(PlateStyle.Glass with { Depth = Depth.Flat })[icon, Text(text, Letters.Body, Anchor.Left).Grows()];

    /// <summary>
    /// The row template for Offers, called with the model of a single length.
    /// </summary>
    static Element Length(Model<VipOfferStoreItemViewModel> offer) => Column(Gap.Tight).Is(offer)
    [
        Text(offer.Say("vip.days", m => m.DaysDuration), Letters.Value.Outlined(5, 4)),
        StoreCards.Buy(offer, 236, 104)
    ];
}
