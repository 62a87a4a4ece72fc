/*
 * Opens the window for a lack of money, with an advert on offer if the caller asks for one.
 * WithAdPlacement keeps its arguments in fields, and WritePayload copies them to the view model,
 * then clears the flag and the reward so that the advert does not come back at the next opening.
 */
using Dova.Ads;

namespace Dova.UI.Commands;

public sealed class OpenNotEnoughMoneyScreenCommand : OpenScreenCommand<NotEnoughMoneyScreen, NotEnoughMoneyScreenViewModel>
{
    bool withAdPlacement;
    int adReward;
    AdsPlacement adPlacement = AdsPlacement.NoMoney;
    int requiredAmount;
    string? adContentChangeSource;

    /// <summary>Offers money for an advert, the next time only.</summary>
    public OpenNotEnoughMoneyScreenCommand WithAdPlacement(int reward, AdsPlacement placement, string contentChangeSource, int requiredAmount)
    {
        (withAdPlacement, adReward, adPlacement) = (true, reward, placement);
        (adContentChangeSource, this.requiredAmount) = (contentChangeSource, requiredAmount);
        return this;
    }

    protected override void WritePayload(NotEnoughMoneyScreenViewModel viewModel)
    {
        viewModel.RewardedAdButton.Value.Placement.Value = adPlacement;
        // Both are needed: WithAdPlacement with a reward of 0 still gives false here.
        viewModel.IsAdPlacementAvailable.Value = withAdPlacement && adReward > 0;
        viewModel.AdReward.Value = adReward;
        viewModel.OnRewardedShown = null;
        viewModel.AdContentChangeSource = adContentChangeSource;
        viewModel.RequiredAmount = requiredAmount;
        (withAdPlacement, adReward) = (false, 0);
    }
}
