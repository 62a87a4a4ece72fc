using Dova.Analytics;
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.UI.Commands;
using Vell;

namespace Dova.UI.Rewards;

/// <summary>Announces an unlock, and grants what comes with it when it is first shown.</summary>
public abstract class UnlockScreenViewModel<TContent> : AnnouncementViewModel<TContent>
{
    [Inject] readonly RewardContentViewModelFactory rewardFactory = null!;
    [Inject] readonly GameContentGrantingSystem grantingSystem = null!;

    IGameContent[] dueRewards = [];

    public ObservableVariable<bool> HasExtraRewards { get; } = new();

    public ObservableCollection<RewardContentViewModel> Rewards { get; } = [];

    protected void SetExtraRewards(IGameContent[]? extraRewards)
    {
        dueRewards = extraRewards ?? [];
        HasExtraRewards.Value = dueRewards.Length > 0;
        Rewards.Clear();
        foreach (var reward in rewardFactory.CreateAll(dueRewards))
            Rewards.Add(reward);
    }

    protected override void OnEnable()
    {
        var rewards = dueRewards;
        dueRewards = [];
        grantingSystem.Process(rewards, ContentChangeSource.TrophyRoad);
    }
}
