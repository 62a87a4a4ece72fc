/*
 * Keeps the changing state of a quest or a milestone beside its fixed config, as values that
 * others can listen to. Claimable means completed and not yet claimed.
 */
using Vell;

namespace Dova.Quests;

public sealed class QuestData(QuestConfig config)
{
    public QuestConfig Config => config;

    /// <summary>May pass the target.</summary>
    public ObservableVariable<int> EventsOccuredCount { get; } = new(0);
    public ObservableVariable<bool> IsCompleted { get; } = new(false);
    public ObservableVariable<bool> IsClaimed { get; } = new(false);

    public bool IsClaimable => IsCompleted.Value && !IsClaimed.Value;
    /// <summary>
    /// With a target of 10, a count of 12 meets it too. A target of 0 is met from the start.
    /// </summary>
    public bool IsTargetMet => EventsOccuredCount.Value >= config.TotalEventsCount;

    /// <summary>Nobody sees a half of the change.</summary>
    public void Reset()
    {
        EventsOccuredCount.SetValueWithoutNotification(0);
        // Needs the count already cleared, since IsTargetMet reads it.
        IsCompleted.SetValueWithoutNotification(IsTargetMet);
        IsClaimed.SetValueWithoutNotification(false);
        IsCompleted.OnChanged();
        EventsOccuredCount.OnChanged();
        IsClaimed.OnChanged();
    }
}

public sealed class QuestsMilestoneData(QuestsMilestoneConfig config)
{
    public QuestsMilestoneConfig Config => config;
    public ObservableVariable<bool> IsCompleted { get; } = new(false);
    public ObservableVariable<bool> IsClaimed { get; } = new(false);

    public bool IsClaimable => IsCompleted.Value && !IsClaimed.Value;

    public void Reset()
    {
        // Goes first: were IsClaimed cleared while this still held, a claimed milestone would look
        // claimable for a moment.
        IsCompleted.Value = false;
        IsClaimed.Value = false;
    }
}
