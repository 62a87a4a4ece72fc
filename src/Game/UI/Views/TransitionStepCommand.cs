using Dova.Analytics;
using Dova.Commands;
using Dova.Common.PantoExtensions;
using Dova.Engine.Injection;
using Panto;
using Vell;

namespace Dova.UI.Commands;

/// <summary>Shows a screen as one of the steps between two races, and lasts until it has gone.</summary>
public abstract class TransitionStepCommand<TScreen, TViewModel>(string step) : OpenScreenCommand<TScreen, TViewModel>, IAsyncCommand
    where TScreen : Window<TViewModel> where TViewModel : class, IViewModel, new()
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly AnalyticsService analytics = null!;

    public async Task ExecuteAsync()
    {
        analytics.RaceTransition.Enter(step);
        await Launcher().ExecuteAsync();
        analytics.RaceTransition.Mark(step, "shown");
        await uiFrame.WaitWhileWindowIsVisibleAsync<TScreen>();
        analytics.RaceTransition.Exit(step);
    }
}
