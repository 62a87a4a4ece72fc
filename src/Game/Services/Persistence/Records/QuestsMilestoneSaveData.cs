/*
 * Carries no id, only a claimed flag, within an array in QuestsSaveData.
 */
namespace Dova.Quests;

public struct QuestsMilestoneSaveData
{
    public bool IsClaimed;
}
