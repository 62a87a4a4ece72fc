using Vell;

namespace Dova.UI.Rewards;

/// <summary>Wraps a reward so that a screen can choose its layout by the wrapper's class. It has no animation of its own.</summary>
public abstract class RewardContentDecoratorViewModel<T>(T? reward) : RewardContentViewModel where T : RewardContentViewModel
{
    public IReadOnlyObservableVariable<T> Reward { get; } = reward == null ? new ObservableVariable<T>() : new ObservableVariable<T>(reward);
}

public sealed class BaseRewardContentDecoratorViewModel(RewardContentViewModel? reward)
    : RewardContentDecoratorViewModel<RewardContentViewModel>(reward);

public sealed class VehicleSkinContentDecoratorViewModel(VehicleSkinContentViewModel reward)
    : RewardContentDecoratorViewModel<VehicleSkinContentViewModel>(reward);

public sealed class VehicleUnlockContentDecoratorViewModel(VehicleContentViewModel reward)
    : RewardContentDecoratorViewModel<VehicleContentViewModel>(reward);
