/*
 * Presents one prize on a full-screen stage with buttons to claim it or go on. The view model
 * wraps the reward in a decorator, and the decorator's class picks the layout here: vehicles and
 * skins are shown as a preview with their name, other rewards as a card. The buttons only execute
 * commands, and the view model decides which of them are visible.
 */
using Dova.Engine.Interface;
using Dova.GameContent;
using Dova.Inventory;
using Dova.UI.Motion;
using Dova.UI.RewardRenderScene;
using Dova.UI.Style;
using Dova.Vehicles;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Rewards.RewardCards;
using static Dova.UI.Style.Kit;
using static Vell.TypedElements;

namespace Dova.UI.Rewards;

/// <summary>One prize in the limelight.</summary>
public sealed class RewardScreen : Window<RewardScreenViewModel>, ICountersWindow
{
    public Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Tickets;

    /// <summary>
    /// The rows go by the decorator's class, but each binds to the Reward inside it. The
    /// decorator's own Name and Icon are just those of the default gift.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<RewardScreen, RewardScreenViewModel>(out var prize).With<ShowsRewardStage>()
    [
        Limelight.Stage(prize, Limelight.Violet, Gap.Small)
        [
            Stack().Holds(prize, m => m.Reward,
                RowFor<VehicleUnlockContentDecoratorViewModel>(vehicle => OnStage("reward.new-vehicle", vehicle.Inside(m => m.Reward))),
                RowFor<VehicleSkinContentDecoratorViewModel>(skin => OnStage("reward.new-skin", skin.Inside(m => m.Reward))),
                RowFor<BaseRewardContentDecoratorViewModel>(other => Column(Gap.Wide, Anchor.Top, new Edges(0, Gap.Wide))
                    [Limelight.Title("reward.title"), RewardCard(other, m => m.Reward, 400)])),
            Row(Gap.Normal, Anchor.Center)
            [
                Button("common.claim", ButtonColors.Free, 440).Clicks(prize, m => m.ClaimReward).IsMain().IsWayOut()
                    .When(prize, m => m.ShowClaimButton),
                Button("common.continue", ButtonColors.Primary, 440).Clicks(prize, m => m.Continue).IsMain().IsWayOut()
                    .When(prize, m => m.ShowContinueButton)
            ]
        ]
    ];

    /// <summary>
    /// Shared by vehicles and skins, which differ only in the title; the constraint ensures that
    /// the reward has a preview to show.
    /// </summary>
    static Element OnStage<T>(Words title, Model<T> reward) where T : PreviewContentViewModel => Column(0)
    [
        Limelight.Title(title),
        Text(reward.Get(m => m.Name), Letters.Title.Outlined(6, 5)),
        RenderSceneTemplateBinder.Build(reward, 600).PopsUp(from: 0.2f, delay: 0.1f)
    ];

    /// <summary>
    /// A card of 20 gems with only the claim button, as both buttons are visible by default.
    /// </summary>
    [ViewSample]
    static void OfGems(RewardScreenViewModel prize)
    {
        prize.SetRewardContent(new InventoryItemContent(ItemType.HardCurrency, 20));
        prize.ShowContinueButton.Value = false;
    }

    /// <summary>
    /// The last skin of the collection in the preview layout, with only the continue button.
    /// </summary>
    [ViewSample]
    static void OfASkin(RewardScreen screen, RewardScreenViewModel prize, VehiclesSkinsDataManager skins, RewardRenderSceneController stage)
    {
        stage.ShowFor(screen);
        prize.SetRewardContent(new VehicleSkinContent(skins.Skins.Values.Last().Config));
        prize.ShowClaimButton.Value = false;
    }
}
