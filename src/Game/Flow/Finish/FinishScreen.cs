using Dova.Challenge;
using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.GameContent;
using Dova.PlayerProfile;
using Dova.RaceReward;
using Dova.UI.Components;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Rewards.RewardCards;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>The results at the left, the reward at the right, and between them the rider who rolls out; one below the other on an upright screen.</summary>
public sealed class FinishScreen : Window<FinishScreenViewModel>, ICountersWindow
{
    const float RewardWidth = 620;

    /// <summary>Height to width. A screen less high has no room for the rider between the one and the other.</summary>
    const float UprightFrom = 1.55f;

    static readonly TextStyle HeadlineStyle = (Letters.Hero with { Size = 128 }).Shaded(Tone.Of(0xFFF0A0, 0xFFAE1F)).Outlined(9, 9);

    public Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Stars;

    [ViewTemplate]
    static Element Build() => Layout<FinishScreen>();

    internal static Element Layout<T>() where T : Window<FinishScreenViewModel>, new() =>
        View<T, FinishScreenViewModel>(out var finish).WaitsForItems<T>()
    [
        Panel(new PlateStyle(new Tone(Palette.Navy.WithAlpha(0.1f), Palette.Navy.WithAlpha(0.45f)))
            { Slant = 0, Radius = 0, Light = 0, Depth = Depth.Flat })
            // Its edges are soft, so they lie outside.
            .Named("Shade").Fill(new Edges(-40)).With<Plate>(shade => shade.Fineness = 0.1f),
        Rays.Of(Palette.Yellow.WithAlpha(0.45f), 1100).At(Anchor.TopLeft, -390, -400).When(finish, m => m.IsOnPodium),
        Confetti.Falling().When(finish, m => m.IsOnPodium),
        Safe(Metrics.ScreenMargin)
        [
            Stack().Named("Places").At(Anchor.Left).Upright(0.7f, 0.3f, upright => upright.At(Anchor.Top, 0, HeadHeight - 40), UprightFrom)
                [Column(Gap.Wide, Anchor.TopLeft).PopsUp(from: 0.85f)[Title(finish), ResultTable.Build(finish.Inside(m => m.Leaderboard))]],
            Stack().Named("Earnings").At(Anchor.Right, 0, -60).Upright(0.7f, 0.42f, upright => upright.At(Anchor.Bottom), UprightFrom)
            [
                Column(Gap.Normal).Named("Reward").Unfitted().Wants(RewardWidth, 820).PopsUp(from: 0.85f)
                [
                    RewardList(finish, m => m.Rewards, 200, RewardWidth),
                    Multiplier(finish).FadesWith(finish.Get(m => m.ShowRewardMultiplier)),
                    Buttons(finish).FadesWith(finish.Get(m => m.IsRewardCollected), isInverted: true)
                ]
            ]
        ]
    ];

    static Element Title(Model<FinishScreenViewModel> finish) => Row(Gap.Small, Anchor.Left).Named("Title")
    [
        Icon("trophy", 200).When(finish, m => m.IsOnPodium),
        Icon("race", 200).When(finish, m => !m.IsOnPodium.Value),
        Column(-Gap.Tight, Anchor.Left)
            [Text(finish.Get(m => m.Headline), HeadlineStyle), Text(finish.Get(m => m.Summary), Letters.Label.Outlined(5, 4))]
    ];

    static Element Multiplier(Model<FinishScreenViewModel> finish) => Column(Gap.Tight)
    [
        Text("finish.stop-the-needle", Letters.Reading.Outlined(4, 3)),
        MultiplierBar.Build(finish.Inside(m => m.RewardMultiplier), RewardWidth),
        new Element("Room").Wants(RewardWidth, 92)
        [
            Row(0, Anchor.Center, new Edges(44, 8)).Named("Multiplied").On(PlateStyle.Glass).At(Anchor.Center).With<ShrinksToFit>()
                [RewardAmounts(finish, m => m.AdRewards, Letters.Title)]
        ]
    ];

    static Element Buttons(Model<FinishScreenViewModel> finish) => Column(Gap.Normal, Anchor.Center, new Edges(0, 0, 0, Gap.Small)).Named("Buttons")
    [
        Row(Gap.Small, Anchor.Center).When(finish, m => m.IsRewardMultiplierAdButtonActive)
        [
            Stack().When(finish, m => m.IsAdAvailable)
            [
                AdvertButton(finish.Inside(m => m.RewardedAdButton), "finish.multiply", 380, 108),
                Tag(finish.Say("finish.adverts-left", m => m.MaxAdsCount.Value + 1 - m.AdNumber.Value),
                        PlateStyle.Panel with { Radius = Metrics.SmallRadius })
                    .Free().At(Anchor.TopLeft, -16, -28).When(finish, m => m.RestrictDailyAdsCount)
            ],
            PriceButton("gem", finish.Get(m => m.MultiplierHardCurrencyPrice), ButtonColors.Neutral, 220, 108).Named("Gems")
                .Clicks(finish, m => m.MultiplyRewardWithHardCurrency)
        ],
        Button("finish.multiply-free", ButtonColors.Free, RewardWidth, 136).Named("Free").Clicks(finish, m => m.MultiplyRewardFree)
            .IsMain().IsWayOut().When(finish, m => m.ShowFreeMultiplierButton),
        Button("finish.collect", ButtonColors.Primary, RewardWidth).Named("Collect").Clicks(finish, m => m.Continue)
            .IsMain().IsWayOut().When(finish, m => m.ShowContinueButton)
    ];

    [ViewSample]
    static FinishScreenViewModel Victory(IResolver services) => Sample(services, 0);

    [ViewSample]
    static FinishScreenViewModel Fifth(IResolver services) => Sample(services, 4);

    internal static FinishScreenViewModel Sample(IResolver services, int placeIndex, bool isChallenge = false)
    {
        var finish = new FinishScreenViewModel();
        services.Inject(finish);
        finish.Initialize();
        finish.UpdatePlace(placeIndex, isChallenge);
        finish.UpdateRewards(services.Resolve<ContentAmountSystem>().AddUp(
        [
            .. services.Resolve<IRaceRewardProvider>().GetReward(placeIndex)!.Rewards,
            .. isChallenge ? services.Resolve<ChallengeSystem>().Config.Rewards : []
        ]));
        foreach (var (i, name) in new[] { "Turbo Kit", "Vex", "Mika", "Maximilian Roar", "Juno", "Remy" }.Index())
        {
            var racer = new CarIdentityData(i, i == placeIndex);
            (racer.Name.Value, racer.IsVip.Value) = (name, i == placeIndex);
            racer.Avatar.Value = services.Resolve<AvatarCustomizationDataManager>().Config.Configs[i].Sprite;
            var result = new FinishResult(racer, i + 1, services.Resolve<CombatPowerViewModelFactory>().CreateForPlayer(), 72.08f + i * 1.7f);
            finish.Leaderboard.Value.Results.Add(new FinishResultContainerViewModel(i + 1));
            finish.Leaderboard.Value.Results[i].ViewModel.Value = FinishResultItemViewModel.Of(result, isRacing: i == 5);
        }
        return finish;
    }
}
