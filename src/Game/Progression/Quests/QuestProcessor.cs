/*
 * Ties one quest to its tracker: events raise the count, the count completes the quest, and a
 * claim adds its points. The constructor subscribes, so Dispose must be called to let go of the
 * tracker and the quest.
 */
namespace Dova.Quests;

/// <summary>Counts a tracker's events for one quest, and adds the quest's points when it is claimed.</summary>
public sealed class QuestProcessor : IDisposable
{
    readonly QuestData questData;
    readonly IQuestTracker questTracker;
    readonly QuestsDataManager questsDataManager;

    public QuestProcessor(QuestData questData, IQuestTracker questTracker, QuestsDataManager questsDataManager)
    {
        (this.questData, this.questTracker, this.questsDataManager) = (questData, questTracker, questsDataManager);
        questTracker.EventFired += Count;
        questTracker.Reset += StartOver;
        questData.IsClaimed.Changed += AddPoints;
        // Completes at once a quest whose target is 0 or already met by the restored count.
        questData.IsCompleted.Value = questData.IsTargetMet;
    }

    public event Action<QuestData>? QuestProgressChanged;

    public void Dispose()
    {
        questTracker.EventFired -= Count;
        questTracker.Reset -= StartOver;
        questData.IsClaimed.Changed -= AddPoints;
    }

    void Count(int quantity)
    {
        // Counting stops at the first value that meets the target: 8 plus 5 against 10 ends at 13.
        if (questData.IsCompleted.Value)
            return;
        questData.EventsOccuredCount.Value += quantity;
        questData.IsCompleted.Value = questData.IsTargetMet;
        QuestProgressChanged?.Invoke(questData);
    }

    void StartOver()
    {
        if (!questData.IsCompleted.Value)
            questData.EventsOccuredCount.Value = 0;
    }

    void AddPoints(bool isClaimed)
    {
        // The daily reset turns the flag back to false, which must not add points.
        if (isClaimed)
            questsDataManager.CurrentPoints.Value += questData.Config.RewardPoints;
    }
}
