/*
 * Feeds one rung of the points ladder: the milestone's state, the fill of its bar and a click that
 * asks QuestsSystem to claim it. QuestsScreenViewModel builds the rungs, sets Rewards at each
 * opening and calls UpdateProgress when the points change.
 */
using Dova.UI.Rewards;
using Vell;

namespace Dova.Quests;

/// <param name="pointsProgressStart">The threshold of the milestone below.</param>
public class QuestsMilestoneViewModel(QuestsMilestoneData milestone, int pointsProgressStart, QuestsSystem questsSystem) : ViewModel
{
    public QuestsMilestoneData Data => milestone;
    public int Points => milestone.Config.CollectedPoints;
    public IReadOnlyObservableVariable<bool> IsCompleted => milestone.IsCompleted;
    public IReadOnlyObservableVariable<bool> IsClaimed => milestone.IsClaimed;

    /// <summary>Of the way from the milestone below, 0 to 1.</summary>
    public ObservableVariable<float> Progress { get; } = new(0);
    public ObservableCollection<RewardContentViewModel> Rewards { get; } = [];
    public ObservableCommand Click { get; } = new(() => questsSystem.ClaimMilestone(milestone));

    /// <summary>
    /// Between thresholds 20 and 50, 35 points give 15 / 30 = 0.5. Both ends are tested first, so
    /// two equal thresholds never lead to a division by zero.
    /// </summary>
    public void UpdateProgress(int points) => Progress.Value = points >= Points ? 1
        : points <= pointsProgressStart ? 0
        : (points - pointsProgressStart) / (float)(Points - pointsProgressStart);
}

/// <summary>
/// Adds nothing but its type, by which QuestsScreen picks the chest icon over the gift.
/// </summary>
public sealed class QuestsLastMilestoneViewModel(QuestsMilestoneData milestone, int pointsProgressStart, QuestsSystem questsSystem)
    : QuestsMilestoneViewModel(milestone, pointsProgressStart, questsSystem);
