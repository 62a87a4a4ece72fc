using Dova.Commands;
using Dova.Common.VellExtensions;
using Dova.Engine.Injection;
using Dova.Restrictions;
using Dova.UI;
using Panto;

namespace Dova.TrophyRoad;

/// <summary>Opens the road to look at, and ends when the player closes it.</summary>
public sealed class ShowTrophyRoadScreenCommand : IAsyncCommand
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly TrophyRoadScreenViewModel viewModel = null!;

    public Task ExecuteAsync()
    {
        viewModel.IsInteractable.Value = true;
        uiFrame.ShowWindow<TrophyRoadScreen>(viewFactory, viewModel).Execute();
        return viewModel.Close.WaitForExecuteAsync();
    }
}

/// <summary>When steps are due, the road presents and pays them, and closes itself. They wait until the player has the road.</summary>
public sealed class ShowTrophyRoadScreenProgressAnimationCommand : IAsyncCommand
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly TrophyRoadScreenViewModel viewModel = null!;
    [Inject] readonly TrophyRoadDataManager road = null!;
    [Inject] readonly RestrictionsProcessor restrictions = null!;

    public async Task ExecuteAsync()
    {
        if (!restrictions.IsPassed(road.Config.WidgetDisplayRestrictions) || !road.GetPendingRewardSteps().Any())
            return;
        viewModel.IsInteractable.Value = false;
        await uiFrame.ShowWindow<TrophyRoadScreen>(viewFactory, viewModel).ExecuteAsync();
        try
        {
            await viewModel.PlayProgressAnimation();
        }
        finally
        {
            if (uiFrame.CurrentWindow is TrophyRoadScreen)
                await uiFrame.HideWindow<TrophyRoadScreen>().ExecuteAsync();
        }
    }
}
