using Dova.Commands;
using Dova.Engine.Canvas2D;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.GameContent;
using Dova.Inventory;
using Dova.UI.Commands;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Rewards.RewardCards;
using static Dova.UI.Style.Kit;

namespace Dova.UI.Rewards;

/// <summary>The player has nitro from now on.</summary>
public sealed class UnlockNitroScreen : Window<UnlockNitroScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<UnlockNitroScreen, UnlockNitroScreenViewModel>(out var unlock)
    [
        PopUp(unlock, "unlock.nitro-title", width: 900)
        [
            Panel(PlateStyle.Card(Tones.Sky)).Wants(460, 280)[Icon("nitro", 240).At(Anchor.Center).Breathes()],
            Paragraph("unlock.nitro-text", Anchor.Top),
            RewardList(unlock, m => m.Rewards, 170).When(unlock, m => m.HasExtraRewards),
            Button("common.continue", ButtonColors.Primary, 440).Clicks(unlock, m => m.Continue).IsMain().IsWayOut()
        ]
    ];

    [ViewSample]
    static void WithTokens(UnlockNitroScreenViewModel unlock) =>
        unlock.SetReward(new UnlockNitroContent { ExtraRewards = [new InventoryItemContent(ItemType.NitroToken, 2)] });
}

public sealed class UnlockNitroScreenViewModel : UnlockScreenViewModel<UnlockNitroContent>
{
    public override void SetReward(UnlockNitroContent content) => SetExtraRewards(content.ExtraRewards);
}

public sealed class OpenUnlockNitroScreenCommand : AnnouncementCommand<UnlockNitroScreen, UnlockNitroScreenViewModel, UnlockNitroContent>;

public sealed class UnlockNitroContentViewModel(UnlockNitroContent content)
    : RewardContentViewModel("reward.nitro", Sprite.Load("ui/icons/nitro"))
{
    [Inject] readonly CommandsFactory commands = null!;

    public override Task PlayGrantingAnimation(CancellationToken token) =>
        commands.Create<OpenUnlockNitroScreenCommand>().SetContent(content).ExecuteAsync();
}
