using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Motion;
using Dova.UI.RewardRenderScene;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Rewards.RewardCards;
using static Dova.UI.Style.Kit;

namespace Dova.Offers;

public abstract class BundleOfferScreen : Window<BundleOfferScreenViewModel>, ICountersWindow
{
    public virtual Counters? WantedCounters => Counters.All;
}

/// <summary>The prize of a bundle on its turntable, and beside it all that comes with it, the time that is left and the price.</summary>
public abstract class BundleOfferScreen<TScreen, TConfig, TOffer> : BundleOfferScreen
    where TScreen : BundleOfferScreen, new() where TConfig : BundleOfferConfig where TOffer : BundleOfferDataManager
{
    const float PanelWidth = 700;

    [ViewTemplate]
    protected static Element Build() => Build(Assets.Require<TConfig>($"configs/shop/{typeof(TConfig).Name}"));

    [ViewSample]
    protected static BundleOfferScreenViewModel AsItOpens(TScreen screen, TOffer offer, IResolver resolver)
    {
        resolver.Resolve<RewardRenderSceneController>().ShowFor(screen);
        var sample = new BundleOfferScreenViewModel { Offer = offer };
        resolver.Inject(sample);
        return sample;
    }

    static Element Build(BundleOfferConfig config) =>
        View<TScreen, BundleOfferScreenViewModel>(out var offer).With<ShowsRewardStage>()
        [
            DistantLights.Curtain(),
            Confetti.Falling().When(offer, m => m.IsClaimed),
            Page(offer, config.Title, m => m.CloseCommand).LeadsBack(false)
            [
                Group("Prize").Fill(new Edges(0, 0, PanelWidth, 0))
                [
                    Rays.Of(config.Look.Fill.Top.WithAlpha(0.55f), 1300).At(Anchor.Center),
                    RenderSceneTemplateBinder.Build(offer, m => m.PreviewTemplate, m => m.PreviewViewModel, 720).At(Anchor.Center, 0, 50)
                ],
                Column(Gap.Normal, Anchor.Center, new Edges(50, 44)).Named("Offer").At(Anchor.Right, 10).Size(PanelWidth, 0).Fitted(width: false)
                    .On(PlateStyle.Card(config.Look.Fill)).PopsUp(from: 0.8f)
                [
                    Row(0, Anchor.Center, new Edges(36, 8)).On(PlateStyle.Glass)[Countdown(offer.Get(m => m.Timer), Letters.Label)],
                    RewardList(offer, m => m.MainReward, 230, PanelWidth - 100),
                    RewardList(offer, m => m.AdditionalReward, 200, PanelWidth - 100),
                    StoreCards.Buy(offer.Inside(m => m.StoreItem), PanelWidth - 150, 128).When(offer, m => !m.IsClaimed.Value),
                    Text("offer.bought", Letters.Headline.Outlined(7, 6)).Wants(-1, 128).PopsUp().When(offer, m => m.IsClaimed),
                    Value(offer).Free().At(Anchor.TopRight, -34, -34)
                ],
                Button("offer.not-now", ButtonColors.Neutral, 320, 100).At(Anchor.BottomLeft).Clicks(offer, m => m.CloseCommand).IsMain()
                    .When(offer, m => !m.IsClaimed.Value)
            ]
        ];

    static Element Value(Model<BundleOfferScreenViewModel> offer) => Column(-14, Anchor.Center).Fitted(false, false).Size(160, 160)
        .On(PlateStyle.Title with { Slant = 0, Radius = 80 }).When(offer, m => m.ValueMultiplier.Value > 1)
        [
            Text(offer.Say("offer.times", m => m.ValueMultiplier), Letters.Title.In(Palette.InkOnBright)),
            Text("offer.value", Letters.Caption.In(Palette.InkOnBright))
        ].Breathes();
}
