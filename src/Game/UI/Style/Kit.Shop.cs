using Dova.Ads;
using Dova.Engine.Interface;
using Vell;
using static Dova.Engine.Interface.Elements;

namespace Dova.UI.Style;

/// <summary>Buttons for adverts and real money. On a desktop both are tests, and each button says so.</summary>
public static partial class Kit
{
    /// <summary>Runs the advert, or spends a skip token. While it is hidden, no advert counts as offered.</summary>
    public static Element AdvertButton(Model<RewardedAdButtonViewModel> advert, Words label, float width = 360, float height = 120) =>
        AdvertFace(advert, label, width, height).Clicks(advert, m => m.ShowRewardedVideo);

    /// <summary>The same without its press, for a purchase that is paid with an advert.</summary>
    public static Element AdvertFace(Model<RewardedAdButtonViewModel> advert, Words label, float width = 360, float height = 120)
    {
        const float RoomForBothWords = 300;
        var colors = ButtonColors.Advert;
        return Button(colors, width, height).Named("Advert").IsCostly().Runs(advert).UsableWhen(advert.Get(m => m.IsReady))
        [
            Column(-8, Anchor.Center).Unfitted()
            [
                Row(Gap.Tight, Anchor.Center)[Icon("glyph-advert", 40, colors.Ink), Text(label, colors.Write(Letters.Label))],
                Text(width < RoomForBothWords ? "till.practice" : "advert.practice", Letters.Caption.In(colors.Ink)).When(advert, m => !m.IsSkippable.Value),
                Text("advert.skipped", Letters.Caption.In(colors.Ink)).When(advert, m => m.IsSkippable)
            ]
        ];
    }

    /// <summary>A price in real money: its amount and its currency's code.</summary>
    public static Element RealPriceButton(Bound<Tuple<float, string>> price, float width = 360, float height = 120) =>
        Button(ButtonColors.Primary, width, height).Named("Real price").IsCostly()
        [
            Column(-8, Anchor.Center).Unfitted()
            [
                Text(price.Money(), ButtonColors.Primary.Write(height >= 120 ? Letters.Value : Letters.Label)),
                Text("till.practice", Letters.Caption.In(ButtonColors.Primary.Ink.WithAlpha(0.75f)))
            ]
        ];
}
