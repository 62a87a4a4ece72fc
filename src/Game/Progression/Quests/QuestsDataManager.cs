/*
 * Owns the state of the daily quests and carries it to and from the save. The quest and milestone
 * objects are made once from the config, and Load and ResetProgress change their values in place,
 * so listeners can stay subscribed. Load works out which quests are completed, but leaves
 * milestones to QuestsSystem, which judges them from the points. ResetProgress doesn't raise
 * DayEpoch; its caller does.
 */
using Dova.Persistence;
using Dova.Restrictions;
using Vell;

namespace Dova.Quests;

/// <summary>The day's quests, points and milestones. What is completed isn't saved: it follows from the counts.</summary>
public sealed class QuestsDataManager(QuestsConfig config, RestrictionsProcessor restrictions) : ISavable
{
    readonly ObservableVariable<bool> isAvailable = new(false);

    public QuestsConfig Config => config;
    public IReadOnlyList<QuestData> Quests { get; } = [.. config.Descriptions.Select(quest => new QuestData(quest))];

    /// <summary>Lowest first.</summary>
    public IReadOnlyList<QuestsMilestoneData> Milestones { get; } =
        [.. config.Milestones.OrderBy(milestone => milestone.CollectedPoints).Select(milestone => new QuestsMilestoneData(milestone))];

    public ObservableVariable<DateTime> NextResetTime { get; } = new(DateTime.MinValue);
    public ObservableVariable<int> CurrentPoints { get; } = new(0);

    /// <summary>How many days have begun.</summary>
    public ObservableVariable<int> DayEpoch { get; } = new(0);
    /// <summary>
    /// The demand of the highest milestone, not a sum: 20, 50 and 100 give 100. It relies on the
    /// sorting above.
    /// </summary>
    public int TotalPoints => Milestones.Count == 0 ? 0 : Milestones[^1].Config.CollectedPoints;

    /// <summary>Judged anew at each read.</summary>
    public IReadOnlyObservableVariable<bool> IsAvailable
    {
        get
        {
            // Reading is what updates the value, so listeners learn of a change only when somebody
            // reads the property.
            isAvailable.Value = restrictions.IsPassed(config.Restrictions);
            return isAvailable;
        }
    }

    /// <summary>The next reset, which moves closer when the clock has been set back by days.</summary>
    public DateTime KeepNextReset() => NextResetTime.Value = config.ResetHour.Restore(NextResetTime.Value);

    public void ResetProgress()
    {
        NextResetTime.Value = config.ResetHour.GetNext();
        // Once QuestsSystem listens, this makes it judge the milestones anew, before their own
        // Reset below.
        CurrentPoints.Value = 0;
        foreach (var quest in Quests)
            quest.Reset();
        foreach (var milestone in Milestones)
            milestone.Reset();
    }

    public void Load(SaveData saveData)
    {
        var saved = saveData.Quests;
        NextResetTime.Value = config.ResetHour.Restore(saved.NextResetTime);
        // A negative day becomes 0, and the upper bound leaves room for adding days without
        // overflow.
        DayEpoch.Value = Math.Clamp(saved.DayEpoch, 0, int.MaxValue / 2);
        foreach (var quest in Quests)
            if (saved.Quests != null && saved.Quests.TryGetValue(quest.Config.Id, out var record))
            {
                quest.EventsOccuredCount.Value = Math.Max(record.EventOccurredCount, 0);
                // Must follow the count, from which IsTargetMet is worked out.
                quest.IsCompleted.Value = quest.IsTargetMet;
                quest.IsClaimed.Value = record.IsClaimed;
            }
        // In a running game a claim has just added its points.
        CurrentPoints.Value = Math.Clamp(saved.CurrentPoints, 0, Quests.Sum(quest => quest.Config.RewardPoints));
        // Records are matched by place, not by id, so the order of the milestones is part of the
        // save's meaning. Zip stops at the shorter list: with five milestones and three records,
        // the last two stay as they are.
        foreach (var (milestone, record) in Milestones.Zip(saved.Milestones ?? []))
            milestone.IsClaimed.Value = record.IsClaimed;
    }

    /// <summary>
    /// Copying with "with" keeps the fields not named here, among them Analytics, which
    /// QuestsAnalyticsTracker writes. Quest ids must differ, or ToDictionary throws.
    /// </summary>
    public void Save(ref SaveData saveData) => saveData.Quests = saveData.Quests with
    {
        Quests = Quests.ToDictionary(quest => quest.Config.Id,
            quest => new QuestSaveData { EventOccurredCount = quest.EventsOccuredCount.Value, IsClaimed = quest.IsClaimed.Value }),
        Milestones = [.. Milestones.Select(milestone => new QuestsMilestoneSaveData { IsClaimed = milestone.IsClaimed.Value })],
        CurrentPoints = CurrentPoints.Value,
        NextResetTime = NextResetTime.Value,
        DayEpoch = DayEpoch.Value,
    };
}
