/*
 * Gathers quest progress by text key, milestones by position, and the next reset time.
 */
namespace Dova.Quests;

public struct QuestsSaveData
{
    public Dictionary<string, QuestSaveData>? Quests;
    public QuestsMilestoneSaveData[]? Milestones;
    public DateTime NextResetTime;
    public int CurrentPoints;
    public int DayEpoch;
    public QuestAnalyticsSaveData Analytics;
}
