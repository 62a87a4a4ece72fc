using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.NoAdsOffer;

public sealed class NoAdsOfferScreen : Window<NoAdsOfferScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<NoAdsOfferScreen, NoAdsOfferScreenViewModel>(out var offer)[Pitch(offer, "no-ads.pitch", "offer.not-now")];

    internal static Element Pitch(Model<NoAdsOfferScreenViewModel> offer, Words pitch, Words decline)
    {
        var card = offer.Inside(m => m.StoreItem);
        var bundle = offer.Inside(m => m.StoreItem.Value as BundleAdsItemViewModel);
        return PopUp(offer, "store.no-ads", m => m.CloseCommand, width: 1080)
        [
            Row(Gap.Normal, Anchor.Center)
            [
                Card("no-adverts", "store.no-ads", Tones.Mint, 320, 330).PopsUp(),
                Card("coin", bundle.Get(m => m.SoftAmount), Tones.Gold, 250, 270).When(bundle, m => m.SoftAmount.Value > 0),
                Card("nitro", bundle.Get(m => m.NitroAmount), Tones.Sky, 250, 270).When(bundle, m => m.NitroAmount.Value > 0)
            ],
            Paragraph(pitch, Anchor.Top).Wants(880),
            Row(Gap.Small, Anchor.Center).When(card, m => m.Discount.Value > 0 && m.Discount.Value < 100)
            [
                Tag(card.Say("store.discount", m => m.Discount)),
                Text(card.Get(m => m.DiscountedPrice).Money(), Letters.Label.In(Palette.QuietText))
                    [Block(Palette.Magenta).Along(Anchor.Top, 4, 26)]
            ],
            Row(Gap.Normal, Anchor.Center)
            [
                Button(decline, ButtonColors.Neutral, 400).Clicks(offer, m => m.CloseCommand).IsMain().When(offer, m => m.ShowContinueButton),
                StoreCards.Buy(card, 400, 120)
            ]
        ];
    }

    [ViewSample]
    static void AsItOpens(NoAdsOfferScreenViewModel offer) { }
}

/// <summary>The same offer after a race, with a word on the advert that comes next.</summary>
public sealed class FirstInterstitialNoAdsOfferPopup : Window<NoAdsOfferScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<FirstInterstitialNoAdsOfferPopup, NoAdsOfferScreenViewModel>(out var offer)
        [NoAdsOfferScreen.Pitch(offer, "no-ads.first", "common.continue")];

    [ViewSample]
    static void AsItOpens(NoAdsOfferScreenViewModel offer) { }
}
