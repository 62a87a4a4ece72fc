using Dova.Commands;
using Dova.Localization;
using Vell;

namespace Dova.Quests;

/// <summary>A quest's card: a click claims it, or leads to where it can be done.</summary>
public sealed class QuestViewModel : ViewModel
{
    readonly QuestData quest;

    /// <param name="isSettled">False while cards change places: a click may then have been meant for another one.</param>
    public QuestViewModel(QuestData quest, QuestsSystem questsSystem, ICommand navigationCommand, IQuestsAnalyticsTracker analyticsTracker,
        Func<bool> isSettled)
    {
        this.quest = quest;
        Claim = new(() => questsSystem.ClaimQuest(quest));
        Navigate = new(() =>
        {
            navigationCommand.Execute();
            analyticsTracker.TrackQuestNavigation(quest);
        });
        Click = new(() =>
        {
            if (IsComplete.Value)
                Claim.Execute();
            else if (isSettled())
                Navigate.Execute();
        });
    }

    public QuestType Type => quest.Config.Type;
    public LocalizedString Title => quest.Config.Title.With(TotalEventsToComplete);
    public int TotalEventsToComplete => quest.Config.TotalEventsCount;
    public int RewardPoints => quest.Config.RewardPoints;
    public IReadOnlyObservableVariable<int> EventsOccuredCount => quest.EventsOccuredCount;
    public IReadOnlyObservableVariable<bool> IsComplete => quest.IsCompleted;
    public IReadOnlyObservableVariable<bool> IsClaimed => quest.IsClaimed;
    public ObservableCommand Click { get; }
    public ObservableCommand Claim { get; }
    public ObservableCommand Navigate { get; }

    /// <summary>A target of nothing is met.</summary>
    public float ShareOf(int count) => TotalEventsToComplete <= 0 ? 1 : count / (float)TotalEventsToComplete;
}
