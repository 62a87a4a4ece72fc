using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Tutorial.UI;
using Dova.UI;
using Panto;

namespace Dova.Tutorial;

/// <summary>The smallest tutorial in code, to copy: it dims the screen for a while and teaches nothing.</summary>
public sealed class ExampleTutorialFlowController : ComponentFlowController
{
    const float Seconds = 5;

    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;

    protected override void Run() => RunAsync().Forget(this);

    async Task RunAsync()
    {
        uiFrame.EnsureRegistered<TutorialFadeScreen>(viewFactory);
        await uiFrame.ShowPanel<TutorialFadeScreen>().ExecuteAsync();
        await Wait.Seconds(Seconds, DestroyToken);
        await uiFrame.HidePanel<TutorialFadeScreen>().ExecuteAsync();
        Finish(false);
    }
}
