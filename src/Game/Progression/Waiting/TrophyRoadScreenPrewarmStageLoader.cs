using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.UI;
using Panto;

namespace Dova.TrophyRoad;

/// <summary>Where it is registered, the road is built behind the load screen instead of at its first opening.</summary>
public sealed class TrophyRoadScreenPrewarmStageLoader(UIFrame uiFrame, IViewFactory viewFactory, TrophyRoadScreenViewModel viewModel)
    : IGameEntryPointLoadable
{
    public EntryPointLoadStage Stage => EntryPointLoadStage.BeforeLevelLoad;

    public async Task OnEntryPointLoading()
    {
        await uiFrame.ShowWindow<TrophyRoadScreen>(viewFactory, viewModel).ExecuteAsync();
        await Wait.NextFrame();
        await Wait.EndOfWork();
        await uiFrame.HideWindow<TrophyRoadScreen>().ExecuteAsync();
    }
}
