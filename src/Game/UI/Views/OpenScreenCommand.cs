using Dova.Commands;
using Dova.Engine.Injection;
using Panto;
using Vell;

namespace Dova.UI.Commands;

/// <summary>Opens a screen that is made when it is first wanted. Each command keeps a view model of its own for it.</summary>
public abstract class OpenScreenCommand<TScreen, TViewModel> : ICommand
    where TScreen : Window<TViewModel> where TViewModel : class, IViewModel, new()
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly IResolver objectResolver = null!;

    TViewModel? viewModel;

    public void Execute() => Launcher().Execute();

    /// <summary>Makes what is missing. The screen opens when the result is executed.</summary>
    protected IWindowShowLauncher Launcher()
    {
        if (viewModel == null)
        {
            viewModel = new TViewModel();
            objectResolver.Inject(viewModel);
        }
        WritePayload(viewModel);
        return uiFrame.ShowWindow<TScreen>(viewFactory, viewModel);
    }

    protected virtual void WritePayload(TViewModel viewModel) { }
}
