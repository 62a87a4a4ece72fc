/*
 * Sets the daily quests going once the save is loaded. Loading gives each quest that has a tracker
 * a QuestProcessor, starts the loop that begins each new day, and lets the points drive the
 * milestones. The state lives in QuestsDataManager; this class changes it and raises the events
 * that analytics listen to.
 */
using Dova.Analytics;
using Dova.Common;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.GameContent;

namespace Dova.Quests;

/// <summary>Runs the daily quests: counting, claiming, and the beginning of each new day.</summary>
public sealed class QuestsSystem(QuestsDataManager questsDataManager, IReadOnlyList<IQuestTracker> trackers,
    GameContentGrantingSystem gameContentGrantingSystem) : IGameEntryPointLoadable, IDisposable
{
    readonly List<QuestProcessor> questProcessors = [];
    readonly CancellationTokenSource resetTimerCts = new();

    public event Action<QuestData>? QuestProgressChanged;
    public event Action<QuestData>? QuestClaimed;
    public event Action<QuestsMilestoneData>? MilestoneAchieved;
    public event Action<QuestsMilestoneData>? MilestoneClaimed;

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading()
    {
        var trackersByType = trackers.ToDictionary(tracker => tracker.Type);
        // A quest whose type has no tracker gets no processor, so its events aren't counted and a
        // claim adds no points.
        foreach (var quest in questsDataManager.Quests)
            if (trackersByType.TryGetValue(quest.Config.Type, out var tracker))
            {
                var processor = new QuestProcessor(quest, tracker, questsDataManager);
                processor.QuestProgressChanged += changed => QuestProgressChanged?.Invoke(changed);
                questProcessors.Add(processor);
            }
        ResetEachDay(resetTimerCts.Token).Forget(this);
        // Whether a milestone is completed isn't saved, so it is worked out here from the restored
        // points; later changes come through the subscription.
        EvaluateMilestones(questsDataManager.CurrentPoints.Value);
        questsDataManager.CurrentPoints.Changed += EvaluateMilestones;
        return Task.CompletedTask;
    }

    public void ClaimQuest(QuestData questData)
    {
        if (!questData.IsClaimable)
            return;
        // Sets off a chain that ends before QuestClaimed: the processor adds the points, and their
        // change judges the milestones. With 40 points, a reward of 15 and a milestone at 50, the
        // total is 55 and the milestone completed when QuestClaimed is raised.
        questData.IsClaimed.Value = true;
        QuestClaimed?.Invoke(questData);
    }

    public void ClaimMilestone(QuestsMilestoneData milestoneData)
    {
        if (!milestoneData.IsClaimable)
            return;
        // Granted before the flag is set, so that if this throws, the milestone can still be
        // claimed.
        gameContentGrantingSystem.Process(milestoneData.Config.Reward, ContentChangeSource.Quests);
        milestoneData.IsClaimed.Value = true;
        MilestoneClaimed?.Invoke(milestoneData);
    }

    public void Dispose()
    {
        // Cancelling the wait is what ends ResetEachDay, whose loop has no exit of its own.
        resetTimerCts.SafeCancelAndDispose();
        foreach (var processor in questProcessors)
            processor.Dispose();
        questsDataManager.CurrentPoints.Changed -= EvaluateMilestones;
    }

    async Task ResetEachDay(CancellationToken cancellation)
    {
        while (true)
        {
            await CalendarWait.UntilPast(questsDataManager.KeepNextReset, cancellation);
            // Whoever hears of the new day finds it reset.
            questsDataManager.DayEpoch.SetValueWithoutNotification(questsDataManager.DayEpoch.Value + 1);
            // Also sets the next reset time, without which the next turn of the loop would find
            // the old one already past.
            questsDataManager.ResetProgress();
            questsDataManager.DayEpoch.OnChanged();
        }
    }

    void EvaluateMilestones(int points)
    {
        foreach (var milestone in questsDataManager.Milestones)
        {
            var wasCompleted = milestone.IsCompleted.Value;
            milestone.IsCompleted.Value = points >= milestone.Config.CollectedPoints;
            // Only the step to completed is announced: a milestone at 50 is reported when the
            // points reach 55, and not again at 60. A drop below 50 clears it, so it can be
            // announced on another day.
            if (milestone.IsCompleted.Value && !wasCompleted)
                MilestoneAchieved?.Invoke(milestone);
        }
    }
}
