/*
 * Turns the extra rewards of an unlock into view models for a list, with a flag that shows or
 * hides it. A derived class passes its content's rewards to SetExtraRewards.
 */
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.UI.Commands;
using Vell;

namespace Dova.UI.Rewards;

/// <summary>Announces an unlock and what has come with it.</summary>
public abstract class UnlockScreenViewModel<TContent> : AnnouncementViewModel<TContent>
{
    [Inject] readonly RewardContentViewModelFactory rewardFactory = null!;

    public ObservableVariable<bool> HasExtraRewards { get; } = new();

    public ObservableCollection<RewardContentViewModel> Rewards { get; } = [];

    protected void SetExtraRewards(IGameContent[]? extraRewards)
    {
        // The pattern asks for at least one element, so null and an empty array both give false.
        HasExtraRewards.Value = extraRewards is [_, ..];
        Rewards.Clear();
        foreach (var reward in rewardFactory.CreateAll(extraRewards ?? []))
            Rewards.Add(reward);
    }
}
