using Dova.Ads;
using Panto;
using Vell;

namespace Dova.UI;

/// <summary>Tells the player that he lacks money, and may offer some for an advert. It has no template while nothing costs any.</summary>
public sealed class NotEnoughMoneyScreen : Window<NotEnoughMoneyScreenViewModel>;

public sealed class NotEnoughMoneyScreenViewModel : ViewModel
{
    public ObservableVariable<RewardedAdButtonViewModel> RewardedAdButton { get; } = new();

    public ObservableVariable<bool> IsAdPlacementAvailable { get; } = new(false);

    public ObservableVariable<int> AdReward { get; } = new(0);

    public Action? OnRewardedShown { get; set; }

    /// <summary>Where the advert's money is said to come from.</summary>
    public string? AdContentChangeSource { get; set; }

    public int RequiredAmount { get; set; }

    [Dova.Engine.Injection.Inject]
    void Initialize(RewardedAdButtonViewModel.Factory buttons) => RewardedAdButton.Value = buttons.Create(AdsPlacement.NoMoney);
}
