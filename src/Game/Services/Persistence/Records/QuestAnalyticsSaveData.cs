/*
 * Keeps a number for each text key, apart from quest progress.
 */
namespace Dova.Quests;

public struct QuestAnalyticsSaveData
{
    public Dictionary<string, int>? QuestsEpochs;
}
