/*
 * Holds one quest's progress; its key in QuestsSaveData tells which quest.
 */
namespace Dova.Quests;

public struct QuestSaveData
{
    public int EventOccurredCount;
    public bool IsClaimed;
}
