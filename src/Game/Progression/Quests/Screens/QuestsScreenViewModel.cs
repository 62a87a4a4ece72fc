/*
 * Keeps the state of the quests window: the sorted cards, the ladder of milestones, the points and
 * the card in focus. OnEnable builds the cards if there are none, refreshes them and then
 * subscribes; OnDisable undoes the subscriptions and the music filter. Claiming a quest comes back
 * as a change of its IsClaimed, which plays the animation and sorts again. Claiming a milestone
 * comes back as an event of QuestsSystem, which opens the reward screen.
 */
using Dova.Commands;
using Dova.Common;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Music;
using Dova.UI.Rewards;
using Panto;
using Vell;

namespace Dova.Quests;

public sealed class QuestsScreenViewModel : ViewModel
{
    const float MusicFadeSeconds = 0.1f;

    /// <summary>Who presses twice to claim stays here, though the next card has come under the pointer.</summary>
    const float SettleSeconds = 0.6f;

    [Inject] readonly QuestsSystem questsSystem = null!;
    [Inject] readonly QuestsDataManager data = null!;
    [Inject] readonly QuestsAlertsDispatcher alerts = null!;
    [Inject] readonly IQuestsAnalyticsTracker analyticsTracker = null!;
    [Inject] readonly RewardContentViewModelFactory rewardFactory = null!;
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly MusicManager musicFilter = null!;

    readonly Subscriptions subscriptions = new();
    /// <summary>
    /// In unscaled time. It starts at 0, so the first click may navigate at once.
    /// </summary>
    double settledAt;

    public IReadOnlyObservableVariable<DateTime> ResetTime => data.NextResetTime;
    public IReadOnlyObservableVariable<int> CurrentPoints => data.CurrentPoints;
    public IReadOnlyObservableVariable<bool> HasAlert => alerts.HasAlert;
    public int TotalPoints => data.TotalPoints;

    /// <summary>The most advanced first, the claimed ones last.</summary>
    public ObservableCollection<QuestViewModel> Quests { get; } = [];

    /// <summary>Highest first.</summary>
    public ObservableCollection<QuestsMilestoneViewModel> Milestones { get; } = [];
    public ObservableVariable<QuestViewModel?> FocusItem { get; } = new();
    public ObservableCommand Close { get; } = new();
    public ObservableEvent PlayClaimAnimation { get; } = new();

    protected override void OnEnable()
    {
        // ShowQuestsScreenCommand keeps this view model between openings, so the cards are built
        // once and only refreshed later.
        if (Quests.Count + Milestones.Count == 0)
            CreateCards();
        // Progress may have been made since the last opening.
        Sort();
        // A purse is worth more as the player gets on.
        foreach (var milestone in Milestones)
            milestone.Rewards.Set(rewardFactory.CreateAll(milestone.Data.Config.Reward));
        ShowPoints();
        subscriptions.On(Close, () => uiFrame.HideWindow<QuestsScreen>().Execute());
        subscriptions.On(CurrentPoints, ShowPoints);
        foreach (var quest in Quests)
            subscriptions.On(quest.IsClaimed, OnClaimedChanged);
        // Heard only while the window is enabled; OnDisable has to detach it by hand, as it isn't
        // among the subscriptions.
        questsSystem.MilestoneClaimed += PresentReward;
        musicFilter.ToLowPassOnMusic(MusicFadeSeconds);
    }

    protected override void OnDisable()
    {
        subscriptions.Release();
        questsSystem.MilestoneClaimed -= PresentReward;
        musicFilter.ToPreviousStateOnMusic(MusicFadeSeconds);
    }

    void CreateCards()
    {
        var navigation = new QuestNavigationCommandsFactory(commands);
        Quests.AddRange(data.Quests.Select(quest => new QuestViewModel(quest, questsSystem, navigation.Create(quest.Config.Type), analyticsTracker,
            () => Time.UnscaledNow >= settledAt)));
        // Each milestone starts where the one before it ends, so the data must run from the lowest
        // threshold up. Thresholds of 20, 50 and 100 get starts of 0, 20 and 50, and inserting at
        // 0 turns the list round to 100, 50, 20.
        var start = 0;
        foreach (var milestone in data.Milestones)
        {
            Milestones.Insert(0, milestone == data.Milestones[^1]
                ? new QuestsLastMilestoneViewModel(milestone, start, questsSystem)
                : new QuestsMilestoneViewModel(milestone, start, questsSystem));
            start = milestone.Config.CollectedPoints;
        }
    }

    void Sort()
    {
        // False sorts before true, so unclaimed cards lead. Shares aren't capped: 12 of 10 (1.2)
        // comes before 10 of 10 (1). Equal cards keep their present order. The query reads Quests
        // itself, so it is run to its end before Set changes the collection.
        Quests.Set([.. Quests.OrderBy(quest => quest.IsClaimed.Value).ThenByDescending(quest => quest.ShareOf(quest.EventsOccuredCount.Value))]);
        // The notification is forced because the same card may be first again, and the list should
        // still return to it.
        FocusItem.SetValueForceNotification(Quests.FirstOrDefault());
    }

    void ShowPoints()
    {
        foreach (var milestone in Milestones)
            milestone.UpdateProgress(CurrentPoints.Value);
    }

    void OnClaimedChanged(bool isClaimed)
    {
        // A change back to unclaimed only sorts the cards.
        if (isClaimed)
        {
            // Set before Sort moves the cards: after a claim at 10.0, clicks don't navigate until
            // 10.6. Complete quests can still be claimed meanwhile.
            settledAt = Time.UnscaledNow + SettleSeconds;
            PlayClaimAnimation.Raise();
        }
        Sort();
    }

    void PresentReward(QuestsMilestoneData milestone) =>
        commands.Create<ShowQuestsRewardScreenCommand>().WithContent(milestone.Config.Reward).Execute();
}
