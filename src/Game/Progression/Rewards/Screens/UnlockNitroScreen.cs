/*
 * Announces the nitro unlock in a pop-up, together with the rewards that come with it.
 * UnlockNitroContentViewModel leads here: its granting animation creates the open command, gives
 * it the content and returns that command's task, so the animation lasts as long as the command.
 * The view model only lists the extra rewards; UnlockNitroContentProcessor is what grants them.
 */
using Dova.Commands;
using Dova.Engine.Canvas2D;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.GameContent;
using Dova.Inventory;
using Dova.UI.Commands;
using Dova.UI.Style;
using Panto;
using static Dova.UI.Style.Kit;

namespace Dova.UI.Rewards;

/// <summary>The player has nitro from now on.</summary>
public sealed class UnlockNitroScreen : Window<UnlockNitroScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<UnlockNitroScreen, UnlockNitroScreenViewModel>(out var unlock)
        [UnlockPopUp.Build<UnlockNitroScreenViewModel, UnlockNitroContent>(unlock, "unlock.nitro-title", "unlock.nitro-text", "nitro", Tones.Sky)];

    /// <summary>
    /// Two tokens make HasExtraRewards true, so the sample also shows the reward list, which stays
    /// hidden for an empty array.
    /// </summary>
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
