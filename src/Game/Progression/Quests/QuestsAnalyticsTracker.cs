/*
 * Turns the events of QuestsSystem into analytics events, each with the day, a description and the
 * player's meta info. OnEntryPointLoading subscribes and Dispose unsubscribes. For each quest it
 * remembers the day of its last quest_available, so that this goes out once a day, with the first
 * progress; Load and Save carry that memory between sessions.
 */
using Dova.Analytics;
using Dova.EntryPoint;
using Dova.GameContent;
using Dova.Persistence;

namespace Dova.Quests;

public interface IQuestsAnalyticsTracker
{
    void TrackQuestNavigation(QuestData quest);
}

/// <summary>Reports the life of the daily quests. It listens late, so that milestones restored from the save aren't reported again.</summary>
public sealed class QuestsAnalyticsTracker(QuestsSystem questsSystem, QuestsDataManager questsDataManager, AnalyticsService analytics,
    EventsSerializer eventsSerializer, IAnalyticsMetaInfoProvider metaInfoProvider)
    : IQuestsAnalyticsTracker, IGameEntryPointLoadable, ISavable, IDisposable
{
    const string QuestCategoryType = "daily";

    /// <summary>The day on which each quest was last reported as available.</summary>
    readonly Dictionary<string, int> questsEpochs = questsDataManager.Quests.ToDictionary(quest => quest.Config.Id, _ => 0);

    /// <summary>
    /// QuestsSystem judges the restored milestones at AfterSaveLoad; listening by then would report
    /// them as achieved at each start.
    /// </summary>
    public EntryPointLoadStage Stage => EntryPointLoadStage.BeforeLevelLoad;

    /// <summary>
    /// Includes a quest that has just been finished, since QuestProcessor sets IsCompleted before
    /// it raises the event.
    /// </summary>
    int CompletedCount => questsDataManager.Quests.Count(quest => quest.IsCompleted.Value);

    public Task OnEntryPointLoading()
    {
        questsSystem.QuestProgressChanged += TrackQuestProgress;
        questsSystem.QuestClaimed += TrackQuestClaim;
        questsSystem.MilestoneClaimed += HandleMilestoneClaim;
        questsSystem.MilestoneAchieved += HandleMilestoneAchievement;
        return Task.CompletedTask;
    }

    public void Dispose()
    {
        questsSystem.QuestProgressChanged -= TrackQuestProgress;
        questsSystem.QuestClaimed -= TrackQuestClaim;
        questsSystem.MilestoneClaimed -= HandleMilestoneClaim;
        questsSystem.MilestoneAchieved -= HandleMilestoneAchievement;
    }

    public void TrackQuestNavigation(QuestData quest) => Send("quest_redirect", Describe(quest, 0));

    public void Load(SaveData saveData)
    {
        // A save without this table counts as empty. Ids that the config no longer has are
        // dropped, and quests missing from the save keep their entry.
        foreach (var (id, epoch) in saveData.Quests.Analytics.QuestsEpochs ?? [])
            if (questsEpochs.ContainsKey(id))
                questsEpochs[id] = epoch;
    }

    /// <summary>
    /// Hands over a copy, so later reports don't change the saved table.
    /// </summary>
    public void Save(ref SaveData saveData) => saveData.Quests.Analytics.QuestsEpochs = new(questsEpochs);

    void TrackQuestProgress(QuestData quest)
    {
        var order = quest.IsCompleted.Value ? CompletedCount : 0;
        var json = Describe(quest, order);
        // With day 4 begun and 3 remembered, quest_available goes out and 4 is stored, so further
        // progress that day skips this. The description was made after the count rose, so it
        // already shows the first step.
        if (questsEpochs[quest.Config.Id] != questsDataManager.DayEpoch.Value)
        {
            Send("quest_available", json);
            questsEpochs[quest.Config.Id] = questsDataManager.DayEpoch.Value;
        }
        Send(quest.IsCompleted.Value ? "quest_done" : "quest_progress", json);
        // Order is 0 for an unfinished quest, so only a completion can match: with three quests,
        // the third one.
        if (order == questsDataManager.Quests.Count)
            Send("quest_all_completed", QuestCategoryType);
    }

    /// <summary>
    /// The order sent is the number of quests completed at the time of the claim.
    /// </summary>
    void TrackQuestClaim(QuestData quest) => Send("quest_reward_claimed", Describe(quest, CompletedCount));

    /// <summary>
    /// Null leaves the reward out, as nothing is granted before the claim.
    /// </summary>
    void HandleMilestoneAchievement(QuestsMilestoneData milestone) => Send("quest_milestone_achieved", Describe(milestone, null));

    void HandleMilestoneClaim(QuestsMilestoneData milestone) => Send("quest_milestone_claimed", Describe(milestone, milestone.Config.Reward));

    string Describe(QuestData quest, int order) => eventsSerializer.SerializeEventData(
        new QuestAnalyticsData(quest.Config.Id, quest.Config.TotalEventsCount, quest.EventsOccuredCount.Value, order, QuestCategoryType));

    string Describe(QuestsMilestoneData milestone, IGameContent[]? rewards)
    {
        var all = questsDataManager.Milestones;
        // Counts the milestones before this one and adds 1, so the second of four is step 2. The
        // list runs from the lowest points up, and so do the steps.
        var step = all.TakeWhile(other => other != milestone).Count() + 1;
        return eventsSerializer.SerializeEventData(new MilestoneAnalyticsData(all.Count, step, rewards, QuestCategoryType));
    }

    void Send(string id, string subject) =>
        analytics.TrackEvent(new QuestAnalyticsEvent(id, questsDataManager.DayEpoch.Value, subject, metaInfoProvider.MetaInfo));
}
