using Dova.Commands;
using Dova.Common.VellExtensions;
using Dova.Engine.Injection;
using Dova.UI;
using Panto;

namespace Dova.ChestOffer.Commands;

/// <summary>Counts one race towards the next chests. When they are due it shows them, and ends when the player goes on.</summary>
public sealed class ShowChestOfferCommand : IAsyncCommand
{
    [Inject] readonly ChestOfferDataManager chestOfferDataManager = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly ChestOfferScreenViewModel viewModel = null!;

    public async Task ExecuteAsync()
    {
        if (!chestOfferDataManager.CheckAvailableOffer(out var offer))
            return;
        viewModel.SetContent(offer);
        await uiFrame.ShowWindow<ChestOfferScreen>(viewFactory, viewModel).ExecuteAsync();
        await viewModel.Continue.WaitForExecuteAsync(CancellationToken.None);
        viewModel.CollectOpenedChests();
        chestOfferDataManager.StartCooldown();
        uiFrame.HideWindow<ChestOfferScreen>().Execute();
    }
}
