/*
 * Fires once for each item equipped in the locker room, listening from construction until Dispose.
 */
using Dova.Customization;
using Dova.UI;

namespace Dova.Quests;

public sealed class WardrobeChangeQuestTracker : BaseQuestTracker, IDisposable
{
    readonly LockerRoomScreenViewModel lockerRoom;

    public WardrobeChangeQuestTracker(LockerRoomScreenViewModel lockerRoom) : base(QuestType.WardrobeChange)
    {
        this.lockerRoom = lockerRoom;
        lockerRoom.ItemEquipped += OnEquipped;
    }

    public void Dispose() => lockerRoom.ItemEquipped -= OnEquipped;

    /// <summary>
    /// The slot doesn't matter: each ItemEquipped adds 1.
    /// </summary>
    void OnEquipped(WardrobeItemType slot) => FireEvent();
}
