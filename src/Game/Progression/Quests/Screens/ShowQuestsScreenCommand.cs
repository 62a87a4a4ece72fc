/*
 * Shows the quests window with a view model that it makes and injects at the first run.
 */
using Dova.Commands;
using Dova.Common.PantoExtensions;
using Dova.Engine.Injection;
using Dova.UI;
using Panto;

namespace Dova.Quests;

/// <summary>Opens the quests, and ends when they are closed.</summary>
public sealed class ShowQuestsScreenCommand : IAsyncCommand
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly IResolver resolver = null!;

    /// <summary>
    /// Kept between runs, so later openings reuse the cards. It is injected before the window is
    /// shown, as its OnEnable reads the injected fields.
    /// </summary>
    QuestsScreenViewModel? viewModel;

    public async Task ExecuteAsync()
    {
        if (viewModel == null)
            resolver.Inject(viewModel = new QuestsScreenViewModel());
        await uiFrame.ShowWindow<QuestsScreen>(viewFactory, viewModel).ExecuteAsync();
        await uiFrame.WaitWhileWindowIsVisibleAsync<QuestsScreen>();
    }
}
