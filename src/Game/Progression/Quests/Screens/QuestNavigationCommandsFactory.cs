/*
 * Turns a quest's type into the command that leads to where it is done; the caller executes it.
 * Types without a line of their own fall through to the race start screen, so a new type that is
 * done elsewhere needs one here.
 */
using Dova.Commands;
using Dova.UI;
using Dova.UI.Commands;

namespace Dova.Quests;

/// <summary>Knows where each kind of quest is done.</summary>
public sealed class QuestNavigationCommandsFactory(CommandsFactory commands)
{
    public ICommand Create(QuestType type) => type switch
    {
        QuestType.Purchase or QuestType.WatchAdForGems or QuestType.TakeStoreFreeReward =>
            commands.Create<OpenStoreCommand>().WithFocusCategory(StoreScreenCategory.HardCurrency).WithSource("quests"),
        QuestType.WardrobeChange => commands.Create<OpenLockerRoomScreenCommand>(),
        QuestType.UpgradeVehicle => commands.Create<ShowGarageScreenCommand>(),
        _ => commands.Create<OpenRaceStartScreenCommand>(),
    };
}
