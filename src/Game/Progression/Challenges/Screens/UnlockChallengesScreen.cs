using Dova.Commands;
using Dova.Engine.Canvas2D;
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.UI;
using Dova.UI.Commands;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Panto;
using static Dova.UI.Style.Kit;

namespace Dova.Challenge;

/// <summary>The player has challenges from now on.</summary>
public sealed class UnlockChallengesScreen : Window<UnlockChallengesScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<UnlockChallengesScreen, UnlockChallengesScreenViewModel>(out var unlock)
    [
        UnlockPopUp.Build<UnlockChallengesScreenViewModel, UnlockChallengesContent>(
            unlock, "unlock.challenges-title", "unlock.challenges-text", "challenge", Tones.Pink)
    ];

    [ViewSample]
    static void WithTickets(UnlockChallengesScreenViewModel unlock) =>
        unlock.SetReward(new UnlockChallengesContent { ExtraRewards = [new InventoryItemContent(ItemType.TicketCurrency, 2)] });
}

public sealed class UnlockChallengesScreenViewModel : UnlockScreenViewModel<UnlockChallengesContent>
{
    public override void SetReward(UnlockChallengesContent content) => SetExtraRewards(content.ExtraRewards);
}

public sealed class OpenUnlockChallengesScreenCommand
    : AnnouncementCommand<UnlockChallengesScreen, UnlockChallengesScreenViewModel, UnlockChallengesContent>;

public sealed class UnlockChallengesContentViewModel(UnlockChallengesContent content)
    : RewardContentViewModel("challenge.title", Sprite.Load("ui/icons/challenge"))
{
    [Inject] readonly CommandsFactory commands = null!;

    public override Task PlayGrantingAnimation(CancellationToken token) =>
        commands.Create<OpenUnlockChallengesScreenCommand>().SetContent(content).ExecuteAsync();
}
